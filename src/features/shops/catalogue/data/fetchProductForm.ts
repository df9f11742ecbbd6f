import { businessApis } from '@/core/network/services/laterRegistry';
import { DEFAULT_PAGE_COUNT_ALL, DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';
import { productForm } from '../functions/productForm';

/** What there is to edit in a product now. Undefined if it is gone. */
export async function fetchProductForm(business_id: string, id: string) {
  const page = { page_number: DEFAULT_PAGE_NUMBER, page_count: DEFAULT_PAGE_COUNT_ALL };
  const answer = await businessApis.fetchBusinessProductList({ business_id, keyword: '', ...page });
  // Without data, the answer is the server's message.
  const product = typeof answer === 'string' ? undefined : answer.products.find(each => each.id === id);
  return product && productForm(product);
}
