/**
 * What lies at a web, blob or data address. Rejects if that is missing. So does a bare name: the page's own address
 * would complete it, and many servers send their start page for any name.
 */
export async function fetchBlob(uri: string): Promise<Blob> {
  const answer = await fetch(new URL(uri).href);
  if (!answer.ok) throw new Error(`The server answered ${answer.status}.`);
  return answer.blob();
}
