import { useEffect, useRef, useState } from 'react';
import type { StoreProduct } from '@/core/platform/purchases/types';
import { connectToStore } from '../data/connectToStore';
import type { PointPurchases } from '../data/pointPurchases';

/** Buys packs of points in the phone's purchase store, which stays connected while the screen is open. */
export function useIAPCustom() {
  const purchases = useRef<PointPurchases>(undefined);
  /** Empty while the store isn't connected. */
  const [products, setProducts] = useState<readonly StoreProduct[]>([]);

  useEffect(() => {
    const connected = connectToStore(setProducts);
    purchases.current = connected;
    return connected.close;
  }, []);

  async function handlePurchaseIAP(sku: string) {
    if (!purchases.current?.isConnected()) console.debug('CheckPurchase: the store is not connected');
    else if (sku) await purchases.current.buy(sku);
  }
  const findProducts = async () => (await purchases.current?.findProducts()) ?? false;
  return { products, handlePurchaseIAP, findProducts };
}
