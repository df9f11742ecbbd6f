import type { ProductModel } from '@/core/network/answers/products';
import { createOnce } from '@/core/network/createOnce';
import type { NewProduct } from '@/core/network/services/businessRequests';
import { businessApis } from '@/core/network/services/laterRegistry';
import { DEFAULT_PAGE_COUNT_ALL, DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';

/** The products of the business that have this name. Others may have it too. */
async function fetchNamesakes(business_id: string, name: string): Promise<readonly ProductModel[]> {
  const answer = await businessApis.fetchBusinessProductList({
    business_id,
    keyword: name,
    page_number: DEFAULT_PAGE_NUMBER,
    page_count: DEFAULT_PAGE_COUNT_ALL,
  });
  return typeof answer === 'string' ? [] : answer.products.filter(product => product.name === name);
}

/** If the answer to the first try was lost, the second one changes the product that it has made. */
export function createProductOnce(product: NewProduct) {
  const { business_id, ...fields } = product;
  const name = String(fields.name ?? '');
  return createOnce({
    what: `product of ${business_id}: ${name}`,
    readKnown: async () => (await fetchNamesakes(business_id, name)).map(({ id }) => id),
    create: () => businessApis.createProduct(product),
    async find(isNew) {
      const copy = (await fetchNamesakes(business_id, name)).find(isNew);
      // The rest of the form may have been changed since, and its pictures removed.
      return copy && businessApis.updateProduct({ images: [], avatar: '', ...fields, product_id: copy.id });
    },
  });
}
