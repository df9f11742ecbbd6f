/** A canvas only exists in a web page. On Android that page decodes its own images, so this always rejects. */
export const decodeImage = (_picture: Blob): Promise<{ width: number; height: number }> =>
  Promise.reject(new Error('There is no drawing canvas outside a web page'));
