interface Catalogue {
  productList: Record<string, { products: readonly { is_active?: boolean | null }[] }>;
  business: Record<string, { need_create_product?: boolean | null }>;
}

/** Notes in a business's record whether its owner should be asked for a product: customers see only active ones. */
export function updateStateNeedWarningProduct({ productList, business }: Catalogue, businessId: string): void {
  const shop = business[businessId];
  if (shop) shop.need_create_product = !productList[businessId]?.products.some(({ is_active }) => is_active);
}
