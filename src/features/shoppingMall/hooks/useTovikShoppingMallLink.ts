import { useEffect, useState } from 'react';
import { getShopLink } from '../data/shopLinks';

/** The link to a business in the shop; empty until it is known, and if it can't be had. */
export function useTovikShoppingMallLink(businessId?: string) {
  const [known, setKnown] = useState<{ businessId?: string; link: string }>({ link: '' });

  useEffect(() => {
    if (!businessId) return;
    let isCurrent = true;
    void getShopLink(businessId, () => isCurrent).then(link => isCurrent && setKnown({ businessId, link }));
    return () => {
      isCurrent = false;
    };
  }, [businessId]);

  return { tovikLink: known.businessId === businessId ? known.link : '' };
}
