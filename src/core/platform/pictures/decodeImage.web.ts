/** Decodes a picture into an image that a canvas can draw. */
export const decodeImage = (picture: Blob) => createImageBitmap(picture);
