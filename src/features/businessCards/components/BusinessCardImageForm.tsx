/*
 * Offers two picture selectors, one for the printed card and one for products, each with its own
 * limit and its own error below it. The pictures are held in the shared form and not here.
 */
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { FieldError } from '@/core/ui/forms/FieldError';
import { MyImagesSelector } from '@/core/ui/media/MyImagesSelector';
import { Spacing } from '@/core/ui/sizes';
import { MOST_CARD_IMAGES, MOST_PRODUCT_IMAGES } from '../functions/cardForm';
import type { CardFormState } from './cardFormState';

/** Photos of the printed card and of what the business sells. */
export function BusinessCardImageForm({ form }: { form: CardFormState }) {
  const { t } = useTranslation();
  // `values` supplies what a selector shows and `change` the setter that takes its new list, so
  // both selectors must use the same field name in the two places. Only the card photos are given
  // a fixed ratio, 2 / 3; the product pictures leave it to the selector.
  const { values, change } = form;
  return (
    <>
      <MyImagesSelector
        label={t('title_business_card_create_images')}
        items={values.card_images}
        maxCount={MOST_CARD_IMAGES}
        aspectRatio={2 / 3}
        onDataChanged={change('card_images')}
        style={styles.pictures}
      />
      <FieldError text={form.errorOf('card_images')} />
      <MyImagesSelector
        label={t('title_business_card_create_products')}
        items={values.product_images}
        maxCount={MOST_PRODUCT_IMAGES}
        onDataChanged={change('product_images')}
        style={styles.pictures}
      />
      <FieldError text={form.errorOf('product_images')} />
    </>
  );
}

const styles = StyleSheet.create({ pictures: { marginHorizontal: Spacing.md, marginTop: Spacing.md } });
