/*
 * Holds the state behind the form that creates, changes or copies a product. Around a checked form
 * it sets effects that fill in a generated name, values handed over as params, suggested price
 * adjustments, a first category and a valid type. Submitting checks the values and sends one of
 * three requests, chosen by the mode. These and the deletion share the callbacks that hide the
 * overlay, leave the screen and end the form.
 */
import { useNavigation } from '@react-navigation/core';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { handleDiscardEditingPress } from '@/core/navigation/discardEditing';
import { endForm } from '@/core/navigation/formPages';
import type { ProductCategory } from '@/core/network/answers/products';
import { asFailure } from '@/core/network/failure';
import { useAppDispatch } from '@/core/store/store';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { useMultipleStateHook } from '@/core/ui/lists/screenStates';
import { showFormError } from '@/core/utils/actions/underOverlay';
import { hideLoading, showErrorValidate, showLoading, showSuccess } from '@/core/utils/feedback';
import type { SourceScreenFrom } from '@/features/shops/business/constants/businessScreens';
import {
  createProduct,
  deleteProduct,
  duplicateProduct,
  productGenerateCode,
  updateProduct,
} from '@/features/shops/business/data/businessActions';
import { onBackPressAfterCreateBusiness } from '@/features/shops/business/data/shopScreens';
import { isHotelBusiness } from '@/features/shops/business/functions/categories';
import { getProductTypeList } from '@/features/shops/business/functions/productTypes';
import { useBusinessDetail } from '@/features/shops/business/hooks/useBusinessDetail';
import { fetchProductForm } from '../data/fetchProductForm';
import {
  EMPTY_PRODUCT,
  getCreateRequest,
  getScreenType,
  getUpdateRequest,
  productForm,
  ProductFormMode,
  productRules,
  withCategory,
  withFirstCategory,
  type FormProduct,
  type ProductForm,
} from '../functions/productForm';
import { useHolidayPayList } from './useHolidayPayList';
import { useProductCategoryList } from './useProductCategoryList';

export interface ProductFormParams {
  businessId: string;
  /** The product to show or change. Without an id, it is a copy that is still to be created. */
  productUpdate?: FormProduct;
  /** Where the form was opened. After the creation of a business, going back leads to the business. */
  sourceScreen?: SourceScreenFrom;
  /** Set by other screens while the form is open. */
  capacity?: number;
  start_time?: string;
  end_time?: string;
  working_time?: string;
}

/**
 * Derived from the hook, so that whatever is added to its result reaches the screen's parts
 * without a second declaration.
 */
export type ProductFormState = ReturnType<typeof useProductForm>;

/** The form of a product: what it holds, what fills it by itself, and what is sent. */
export function useProductForm(params: ProductFormParams) {
  const { businessId, productUpdate } = params;
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const { business } = useBusinessDetail(businessId, false);
  const isHotel = isHotelBusiness(business);
  const { productCategoryList } = useProductCategoryList(businessId);
  const { suggestPriceAdjustments } = useHolidayPayList(businessId, false);

  // Fixed at the first render, like the start values below: params that change later, such as a
  // new capacity, neither switch the mode nor restart the form.
  const [mode] = useState(() => getScreenType(productUpdate));
  const [start] = useState(() => productForm(productUpdate));
  const id = productUpdate?.id;
  // The same key has to reach endForm later. A product with the id 7 gives "product 7"; a copy
  // named Deluxe in business 3 gives "product of 3 like Deluxe".
  const keptAs = `product ${id ?? `of ${businessId} like ${productUpdate?.name}`}`;
  const form = useCheckedForm(
    EMPTY_PRODUCT,
    productRules(isHotel),
    id ? { record: start, fetchNewest: () => fetchProductForm(businessId, id), keptAs } : { start, keptAs },
  );
  const { values } = form;
  // Writes field by field through form.change, the way typed input goes. A key whose value is
  // undefined is written too, so callers must leave out what they don't want to touch.
  const set = (changes: Partial<ProductForm>) => {
    for (const [field, value] of Object.entries(changes)) form.change(field as keyof ProductForm)(value as never);
  };

  // --- What fills the form by itself ---

  // A stored product gets what it lacks, which has to be saved with it.
  const prefill = productUpdate ? set : form.prefill;

  // Only a trigger: a retry raises it, and the effect that depends on it generates the code again.
  const [attempt, setAttempt] = useState(1);
  const screen = useMultipleStateHook(() => setAttempt(attempt + 1), {
    type: mode === ProductFormMode.CREATE ? 'LOADING' : 'CONTENT',
  });
  const generateCode = useEffectEvent(() => {
    // The other modes already have a name to start from, and their screen begins with its content
    // instead of the loading state.
    if (mode !== ProductFormMode.CREATE) return;
    screen.setLoadingState();
    dispatch(
      productGenerateCode({
        business_id: businessId,
        callback: {
          onSuccess(code) {
            prefill({ name: String(code) });
            screen.setContentState();
          },
          onFailure: error => screen.setErrorState(asFailure(error).message),
        },
      }),
    );
  });
  useEffect(() => generateCode(), [attempt]);

  const { capacity, start_time, end_time, working_time } = params;
  const fill = useEffectEvent(set);
  useEffect(() => {
    // Params that aren't set are filtered out, as undefined would overwrite what the form holds.
    // With only a capacity of 4, just { capacity: 4 } is filled in. When one param changes, all
    // those given are written again.
    const given = Object.entries({ capacity, start_time, end_time, working_time });
    fill(Object.fromEntries(given.filter(([, value]) => value !== undefined)));
  }, [capacity, start_time, end_time, working_time]);

  /** Each is suggested once: one that the owner has removed must not come back. */
  const suggested = useRef(new Set<string>());
  const suggestions = suggestPriceAdjustments.map(({ id }) => id);
  // The list of ids is a new array on each render and would run the effect each time. The joined
  // text changes only with the ids.
  const suggestionIds = suggestions.join();
  const suggest = useEffectEvent(() => {
    // A stored product or a copy keeps the adjustments it came with.
    if (productUpdate) return;
    const fresh = suggestions.filter(id => !suggested.current.has(id));
    fresh.forEach(id => suggested.current.add(id));
    const enter = form.changes.price_adjustments ? set : prefill;
    // The set drops duplicates and keeps the order: holding [a, b] with b and c fresh gives [a, b,
    // c].
    if (fresh.length > 0) enter({ price_adjustments: [...new Set([...values.price_adjustments, ...fresh])] });
  });
  useEffect(() => suggest(), [suggestionIds]);

  const hasCategory = values.category_ids.length > 0;
  const fillCategory = useEffectEvent((first: ProductCategory) => prefill(withFirstCategory(values, first)));
  // Depends on whether there is a category, not on which one, so choosing another doesn't run it.
  // It runs again if the category is emptied.
  useEffect(() => {
    const first = productCategoryList?.[0];
    if (first && !hasCategory) fillCategory(first);
  }, [productCategoryList, hasCategory]);

  // Before the business is known, a room's type would look like a wrong one.
  const isKnown = business !== undefined;
  // A new product gets the first type on offer. A stored one or a copy has its unknown type
  // emptied instead, so that it doesn't silently take on a type nobody chose.
  const replaceType = useEffectEvent((first?: string) => prefill({ type: productUpdate ? '' : first }));
  useEffect(() => {
    const types = getProductTypeList(isHotel, () => null).map(({ id }) => id as string);
    // The empty type isn't on offer either, but writing it over itself leaves values.type
    // unchanged, so the effect doesn't loop.
    if (isKnown && !types.includes(values.type)) replaceType(types[0]);
  }, [isKnown, isHotel, values.type]);

  // --- What is sent ---

  const goBack = () => navigation.canGoBack() && navigation.goBack();
  const leave = () => onBackPressAfterCreateBusiness(navigation, params.sourceScreen, businessId);
  const ending = (close: () => void) => () => {
    close();
    endForm(keptAs);
  };

  // Shared by the three saving requests and the deletion. After a failure the screen stays open
  // and the form isn't ended, so the input is still there for another attempt.
  const callbackOf = (message: string, onDone: () => void) => ({
    onSuccess() {
      hideLoading();
      showSuccess(t(message));
      ending(onDone)();
    },
    onFailure(error: unknown) {
      hideLoading();
      showFormError(asFailure(error).message);
    },
  });

  function send(checked: ProductForm) {
    showLoading();
    if (mode === ProductFormMode.UPDATE) {
      // The assertion rests on getScreenType giving UPDATE only when there is a product.
      const product = getUpdateRequest(checked, productUpdate!, businessId);
      return dispatch(updateProduct({ product, callback: callbackOf('msg_product_update_success', goBack) }));
    }
    const product = getCreateRequest(checked, businessId);
    if (mode === ProductFormMode.CREATE) {
      return dispatch(createProduct({ product, callback: callbackOf('msg_product_create_success', leave) }));
    }
    // The images stand after the spread and so replace any that the create request holds: a copy
    // sends those of the product it was made from.
    return dispatch(
      duplicateProduct({
        product: { ...product, images: productUpdate?.images ?? [] },
        callback: callbackOf('msg_product_create_success', goBack),
      }),
    );
  }

  return {
    mode,
    isHotel,
    business,
    categories: productCategoryList ?? [],
    form,
    set,
    screen,
    leave: () => handleDiscardEditingPress(form.isChanged, ending(leave)),
    chooseCategory: (ids: string[], category: ProductCategory) => set(withCategory(ids, category)),
    submit: () => void form.submit(send, showErrorValidate),
    // Bypasses the form's checks, so a product can be deleted while its fields are invalid.
    remove() {
      showLoading();
      dispatch(
        deleteProduct({
          product: { business_id: businessId, product_id: productUpdate?.id ?? '' },
          callback: callbackOf('msg_product_delete_success', goBack),
        }),
      );
    },
  };
}
