interface Library {
  count: number;
  /** How many of the newest entries have a file, and its content. */
  withFile?: number;
  base64?: string;
}

/**
 * For `page.evaluate`: writes a photo library as `core/platform/gallery/browserLibrary.ts` stores it. The newest is
 * "IMG_1.jpg".
 */
export async function plantLibrary({ count, withFile = 0, base64 = '' }: Library) {
  const CHUNK_SIZE = 100;
  let root = await navigator.storage.getDirectory();
  for (const name of ['app-files', 'files', 'Gallery']) root = await root.getDirectoryHandle(name, { create: true });
  const album = await root.getDirectoryHandle('Camera', { create: true });
  const write = async (folder: FileSystemDirectoryHandle, name: string, content: string | BufferSource) => {
    const file = await (await folder.getFileHandle(name, { create: true })).createWritable();
    await file.write(content);
    await file.close();
  };
  const bytes = Uint8Array.from(atob(base64), letter => letter.charCodeAt(0));
  const saved = Array.from({ length: count }, (_, i) => {
    const filename = `IMG_${count - i}.jpg`;
    const uri = `file:///app/files/Gallery/Camera/${filename}`;
    const image = { filename, uri, fileSize: bytes.length, extension: 'jpg', width: 800, height: 600 };
    return { album: 'Camera', entry: { node: { type: 'image/jpeg', image } } };
  });
  const index = [];
  for (let start = 0; start < count; start += CHUNK_SIZE) {
    const chunk = saved.slice(start, start + CHUNK_SIZE);
    await write(root, `list-${index.length}.json`, JSON.stringify(chunk));
    index.push([{ title: 'Camera', Photos: chunk.length, Videos: 0 }]);
  }
  await write(root, 'index.json', JSON.stringify(index));
  for (const { entry } of saved.slice(Math.max(count - withFile, 0)))
    await write(album, entry.node.image.filename, bytes);
}
