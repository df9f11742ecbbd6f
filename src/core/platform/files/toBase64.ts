/**
 * Reads a blob as a data URL and keeps only what follows the first comma.
 */
export const toBase64 = (blob: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result).replace(/^[^,]*,/, ''));
    reader.onerror = () => reject(reader.error ?? new Error('The content could not be read.'));
    reader.readAsDataURL(blob);
  });
