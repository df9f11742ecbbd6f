import { useState } from 'react';
import { useWatchedEffect } from '@/core/utils/hooks/useWatchedEffect';
import { generateShoppingMallLink } from '../data/shoppingMall';

/** The link to a business in the shop; empty until it is known, and if it can't be had. */
export function useTovikShoppingMallLink(businessId?: string) {
  const [known, setKnown] = useState<{ businessId?: string; link: string }>({ link: '' });

  useWatchedEffect(() => {
    let isCurrent = true;
    void generateShoppingMallLink(businessId).then(link => isCurrent && setKnown({ businessId, link }));
    return () => {
      isCurrent = false;
    };
  }, [businessId]);

  return { tovikLink: known.businessId === businessId ? known.link : '' };
}
