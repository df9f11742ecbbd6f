import { useEffect, useState } from 'react';
import { files } from '@/core/platform/files';
import { getThumbnailUrl, isLocalUrl } from '@/core/utils/files/mediaUrls';
import { isUrl } from '@/core/utils/values';

/** A browser's own addresses are no files, so there is nothing to look for. */
const isInMemory = (path: string) => /^(?:blob|data):/.test(path);

/** The picture for a path that may be local. A local file that has gone gives way to the fallback. */
export function useThumbnailImage(path: string | null | undefined, fallback?: string): string | undefined {
  const [gone, setGone] = useState<string>();
  useEffect(() => {
    if (!path || !isLocalUrl(path) || isInMemory(path)) return undefined;
    let isWanted = true;
    const exists = files.exists(path).catch(() => false);
    void exists.then(isThere => isWanted && setGone(isThere ? undefined : path));
    return () => void (isWanted = false);
  }, [path]);

  if (!path || path === gone) return fallback;
  return isUrl(path) || isLocalUrl(path) ? path : getThumbnailUrl(path);
}
