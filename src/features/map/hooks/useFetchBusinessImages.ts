import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { MapImage } from '@/core/network/answers/map';
import { asFailure } from '@/core/network/failure';
import { mapApi } from '@/core/network/services/registry';
import { showError } from '@/core/utils/feedback';
import { DEFAULT_PAGE_COUNT, DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';
import { askForImages, storeImages } from '../data/imageLikes';
import { withPostFiles } from '../functions/withPostFiles';

/** The panel shows three rows at first. */
const FIRST_PAGE_COUNT = 9;

interface Loaded {
  businessId?: string;
  images?: readonly MapImage[];
  total: number;
}

function withPage({ images = [] }: Loaded, { medias, total }: { medias: MapImage[]; total: number }) {
  const known = new Set(images.map(({ id }) => id));
  return { images: [...images, ...medias.filter(({ id }) => !known.has(id))], total };
}

/** The pictures that were posted at a business, page by page. */
export function useFetchBusinessImages(businessId: string | undefined) {
  const [loaded, setLoaded] = useState<Loaded>({ total: 0 });
  const [error, setError] = useState<string>();
  /** The whole pages that have come since the first rows. */
  const pages = useRef(0);
  const question = useRef(0);
  const isLoading = useRef(false);

  /** Whole pages are counted from the first picture on, so the first of them brings the first rows again. */
  async function fetchPage(nth: number) {
    if (!businessId) return;
    const isFirst = nth === 0;
    const asked = ++question.current;
    const imagesAskedAt = askForImages();
    isLoading.current = true;
    const request = {
      business_id: businessId,
      page_count: isFirst ? FIRST_PAGE_COUNT : DEFAULT_PAGE_COUNT,
      page_number: isFirst ? DEFAULT_PAGE_NUMBER : nth,
    };
    await mapApi
      .fetchBusinessImageList(request)
      .then(answer => {
        if (asked !== question.current) return;
        pages.current = nth;
        setError(undefined);
        storeImages(answer.medias, imagesAskedAt);
        setLoaded(current => ({ businessId, ...withPage(isFirst ? { total: 0 } : current, answer) }));
      })
      .catch((failure: unknown) => {
        if (asked !== question.current) return;
        const { message } = asFailure(failure);
        setError(message);
        showError(message);
      });
    if (asked === question.current) isLoading.current = false;
  }

  const onRefresh = () => fetchPage(0);
  const fetchFirst = useEffectEvent(() => {
    void onRefresh();
    // Another business's pictures must not arrive here.
    return () => void question.current++;
  });
  useEffect(() => fetchFirst(), [businessId]);

  const { images, total } = loaded.businessId === businessId ? loaded : { images: undefined, total: 0 };
  return {
    imageList: images,
    /** Why the latest request brought nothing. */
    error,
    remainingTotal: total - (images?.length ?? 0),
    onRefresh,
    onViewMore: () => (isLoading.current ? undefined : fetchPage(pages.current + 1)),
    onAddImageFile(postId: string, files?: readonly MapImage[] | null) {
      // The answer that is on its way may not know of it.
      if (isLoading.current) void onRefresh();
      setLoaded(current => {
        if (!current.images) return current;
        const next = withPostFiles(current.images, postId, files ?? []);
        return { ...current, images: next, total: Math.max(current.total + next.length - current.images.length, 0) };
      });
    },
  };
}
