/*
 * Renders the form that creates, changes or merely shows a product or a hotel room. A single call
 * of useProductForm holds the state; the screen hands it to small parts, which read the values and
 * write back through set or change. Larger choices are made on other screens that answer through
 * callbacks, perhaps after this one has rendered again, so some parts read the newest state
 * through a shadow value. Users who aren't admins get neither the submit button nor the deletion.
 */
import Trash2 from 'lucide-react-native/icons/trash-2';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { keyboard } from '@/core/platform/keyboard';
import { isWebAddress } from '@/core/platform/webView/address';
import { DividerType } from '@/core/ui/buttons/buttonTypes';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { FieldError } from '@/core/ui/forms/FieldError';
import { MyNumberInput } from '@/core/ui/inputs/MyNumberInput';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { MyDivider } from '@/core/ui/layout/dividers';
import { MyKeyboardAwareScrollView } from '@/core/ui/layout/MyKeyboardAwareScrollView';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { MyImagesSelector } from '@/core/ui/media/MyImagesSelector';
import { openActionSheet } from '@/core/ui/modals/modalRegistry';
import { MyModalType } from '@/core/ui/modals/sheetSelection';
import { MySettingTwoLines } from '@/core/ui/rows/MySettingTwoLines';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { showAlertDialog, showError } from '@/core/utils/feedback';
import { useBackHandlerWhenFocused } from '@/core/utils/hooks/useBackHandlerWhenFocused';
import { useShadowValue } from '@/core/utils/hooks/useShadowValue';
import { getClientCurrencyDisplay } from '@/core/utils/number';
import { ChangeQrType } from '@/features/qr/constants/changeQrType';
import { HolidayPayViewType } from '@/features/shops/business/constants/priceAdjustments';
import { ProductCategoryViewType, ProductPricePerWeekDayType } from '@/features/shops/business/constants/productType';
import { hasShopScreens, openShopScreen } from '@/features/shops/business/data/shopScreens';
import { getQrAmount } from '@/features/shops/business/functions/categories';
import { getProductTypeList } from '@/features/shops/business/functions/productTypes';
import { useAdmin } from '@/features/shops/business/hooks/useAdmin';
import { getUtilityList } from '../components/amenities';
import { PeopleRow, PriceList, QrTiles } from '../components/productFormParts';
import { warningModal } from '../components/warningModal';
import { ProductFormMode, type ChosenAmenity, type PriceOfDays } from '../functions/productForm';
import { canRentByHour, canRentByNight } from '../functions/productRules';
import { useProductForm, type ProductFormParams, type ProductFormState } from '../hooks/useProductForm';

/**
 * The state must be the one the screen got from useProductForm. A part that called the hook itself
 * would work on a separate form and repeat its requests.
 */
interface PartProps {
  businessId: string;
  state: ProductFormState;
  /** Other members of the business may only look. */
  isAdmin: boolean;
}

/**
 * Shows the QR codes of the product and lets an admin scan a new link into one of the slots.
 */
function Codes({ state: { form, set, business }, isAdmin }: PartProps) {
  const { t } = useTranslation();
  // The scanner answers later, when the links captured by this render may be outdated. Reading the
  // current ones keeps a link that was set in another slot in the meantime.
  const links = useShadowValue(form.values.dynamic_links);
  const scan = (slot: number) =>
    navigate(ScreenConstant.SCAN_QRCODE_SCREEN, {
      type: ChangeQrType.ADMIN_CHANGE_PRODUCT_QR,
      onTakeQrData(link) {
        // The scanner also reads barcodes and plain texts, which no customer could open.
        if (!isWebAddress(link)) return showError(t('error_scan_qrcode_choose_image'));
        // Only the pressed slot is replaced: with [a, b, c] and slot 1, scanning x gives [a, x,
        // c]. The list never grows here, so a slot has to exist before it can be filled.
        return set({ dynamic_links: links.current.map((known, at) => (at === slot ? link : known)) });
      },
    });
  // Limits the display, not the data: with four links and an amount of two, two tiles are shown
  // while the form keeps all four.
  const shown = form.values.dynamic_links.slice(0, getQrAmount(business));
  return <QrTiles links={shown} onPress={isAdmin ? scan : undefined} />;
}

/**
 * Being a hotel changes only the wording; the same name field is written either way. The counters,
 * the required mark and the name's error belong to editing and are left out for readers.
 */
function Texts({ state: { form, isHotel }, isAdmin }: PartProps) {
  const { t } = useTranslation();
  return (
    <>
      <TextInputView
        label={t(isHotel ? 'title_hotel_room_create_name' : 'title_product_create_name')}
        placeholder={t(isHotel ? 'hint_hotel_room_create_name' : 'hint_product_create_name')}
        value={form.values.name}
        onTextChanged={form.change('name')}
        error={isAdmin ? form.errorOf('name') : undefined}
        maxLength={120}
        isShowCount={isAdmin}
        isRequired={isAdmin}
        isDisable={!isAdmin}
      />
      {isAdmin && <FieldError text={form.errorOf('name')} />}
      <TextInputView
        multiline
        label={t('title_product_create_desc')}
        placeholder={isAdmin ? t('hint_product_create_desc') : undefined}
        value={form.values.description}
        onTextChanged={form.change('description')}
        maxLength={2000}
        isShowCount={isAdmin}
        isDisable={!isAdmin}
      />
    </>
  );
}

function Amenities({ businessId, state: { form, set }, isAdmin }: PartProps) {
  const { t } = useTranslation();
  const chosen = form.values.utilities;
  // The chooser is itself a shop screen, so being an admin isn't enough. Where those screens
  // aren't available, the row is disabled and has "-" as its placeholder.
  const canChoose = isAdmin && hasShopScreens();
  const choose = () =>
    openShopScreen('BUSINESS_CHOOSE_UTILITIES', {
      businessId,
      utilities: chosen,
      isBusinessType: false,
      // The answer replaces the whole list, which is why the chooser is given the current choice
      // to start from.
      callback: (utilities: ChosenAmenity[]) => set({ utilities }),
    });
  // From two amenities on, the row shows their number; a single one is shown by its name. The
  // optional access covers a list without a first entry.
  return (
    <MySettingTwoLines
      label={t('title_product_create_utilities')}
      placeholder={canChoose ? t('hint_product_create_utilities') : '-'}
      value={
        chosen.length > 1
          ? t('title_product_create_utilities_count').format(chosen.length)
          : getUtilityList(chosen, false)[0]?.name
      }
      isDisable={!canChoose}
      onPress={choose}
    />
  );
}

/**
 * Tells getProductTypeList how to draw a type for the sheet. The form's hook needs only the ids of
 * that list and passes a renderer that returns null.
 */
const renderType = (title: string, description: string) => (
  <View style={styles.type}>
    <MyTextSm>{title}</MyTextSm>
    <MyTextXsGray>{description}</MyTextXsGray>
  </View>
);

function Type({ state: { form, set, isHotel }, isAdmin }: PartProps) {
  const { t } = useTranslation();
  const types = getProductTypeList(isHotel, renderType);
  // Kept as a list because the sheet takes its selection as one. It is empty while the form's type
  // isn't on offer, and the row then shows no value.
  const current = types.filter(({ id }) => id === form.values.type);
  const choose = () => {
    // A text field may have left the keyboard open, which would take room from the sheet.
    keyboard.dismiss();
    openActionSheet({
      type: MyModalType.RADIO,
      title: t(isHotel ? 'title_product_create_hotel_select_type' : 'title_product_create_table_classification'),
      buttonName: t('btn_create_product_type_apply'),
      datas: types,
      itemsSelected: current,
      // Applying without a selection stores an empty type. That changes values.type and so makes
      // the hook check the type again.
      onPress: type => set({ type: type?.id ?? '' }),
    });
  };
  return (
    <MySettingTwoLines
      isRequired
      label={t(isHotel ? 'title_product_create_hotel_booking_type' : 'title_product_create_table_classification')}
      value={current[0]?.name}
      errorMessage={isAdmin ? form.errorOf('type') : undefined}
      isDisable={!isAdmin}
      onPress={choose}
    />
  );
}

/**
 * The category of a hotel room. A press on the row runs ask, then choose, and the chooser's
 * callback finally writes the form.
 */
function Category({ businessId, state, isAdmin }: PartProps) {
  const { t } = useTranslation();
  const { form, categories } = state;
  // The form stores a list of ids, but this row goes by the first. It is undefined while the list
  // is empty.
  const [chosenId] = form.values.category_ids;
  /** The list may have changed by the time somebody has chosen from it. */
  const latest = useShadowValue(state);
  const choose = () =>
    openShopScreen('PRODUCT_CATEGORY_LIST', {
      businessId,
      type: ProductCategoryViewType.SELECT,
      productCategoryIdSelected: form.values.category_ids,
      // Only the first id is looked up. An empty answer, or an id that isn't among the categories,
      // leaves the form as it is.
      callback(ids: string[]) {
        const category = latest.current.categories.find(({ id }) => id === ids[0]);
        // The category goes along with the ids because withCategory works out the form's changes
        // from both.
        if (category) latest.current.chooseCategory(ids, category);
      },
    });
  // Asks at each press, even if no category has been chosen yet. Cancelling opens no chooser and
  // changes nothing.
  const ask = () =>
    showAlertDialog({
      title: t('title_tablet_hotel_business_change_category_confirm'),
      message: t('title_tablet_hotel_business_change_category_confirm_des'),
      buttons: [
        { text: t('btn_business_hotel_business_change_category_confirm_cancel'), style: 'cancel' },
        { text: t('btn_business_hotel_business_change_category_confirm_ok'), onPress: choose },
      ],
    });
  return (
    <MySettingTwoLines
      isRequired
      label={t('title_product_create_product_category')}
      value={categories.find(({ id }) => id === chosenId)?.name}
      placeholder="-"
      errorMessage={isAdmin ? form.errorOf('category_ids') : undefined}
      isDisable={!isAdmin || !hasShopScreens()}
      onPress={ask}
    />
  );
}

/** What a night and an hour cost, as far as the room is rented so. */
function Prices({ businessId, state, isAdmin }: PartProps) {
  const { t } = useTranslation();
  const { form, set, business, categories } = state;
  const { values } = form;
  const { type } = values;
  const currency = getClientCurrencyDisplay(business?.currency);
  // Undefined until the categories have arrived and contain the chosen id. The price screen can't
  // be opened before that.
  const productCategory = categories.find(({ id }) => id === values.category_ids[0]);

  // Called with a kind and a field, it returns the press handler. The field decides both which
  // prices are handed over and which the answer overwrites, so kind and field must belong
  // together: ONE_NIGHT with the prices per day, HOUR with those per hour.
  const edit = (of: ProductPricePerWeekDayType, field: 'price_per_day_settings' | 'price_per_hour_settings') => () => {
    // The price screen is handed the category itself, so a press does nothing without one.
    if (!productCategory) return;
    openShopScreen('PRODUCT_PRICE_PER_WEEK_DAY_SCREEN', {
      businessId,
      type: of,
      data: values[field],
      productCategory,
      callBack: (prices: PriceOfDays[]) => set({ [field]: prices }),
    });
  };
  // Gathers what both price lists have in common. Errors are for admins only, while opening the
  // price screen depends on the shop screens alone.
  const listOf = (of: ProductPricePerWeekDayType, field: 'price_per_day_settings' | 'price_per_hour_settings') => ({
    prices: values[field],
    currency,
    error: isAdmin ? form.errorOf(field) : undefined,
    onPress: hasShopScreens() ? edit(of, field) : undefined,
  });
  // The two checks are independent: a type that passes both shows both lists, and one that passes
  // neither leaves this section empty. The fee per added person belongs to the nights and
  // disappears with them.
  return (
    <>
      {canRentByNight(type) && (
        <>
          <MyNumberInput
            label={t('title_product_create_added_fee_per_person')}
            prefix={currency}
            currency={business?.currency ?? undefined}
            value={values.added_fee_per_person}
            onTextChanged={fee => set({ added_fee_per_person: Number(fee) })}
            isDisable={!isAdmin}
            style={styles.fee}
          />
          <PriceList
            label={t('title_product_create_hotel_price_per_night')}
            {...listOf(ProductPricePerWeekDayType.ONE_NIGHT, 'price_per_day_settings')}
          />
        </>
      )}
      {canRentByHour(type) && (
        <PriceList
          label={t('title_product_create_hotel_price_per_hour')}
          {...listOf(ProductPricePerWeekDayType.HOUR, 'price_per_hour_settings')}
        />
      )}
    </>
  );
}

/**
 * The price adjustments that apply to a room, shown as a number. It includes those the hook has
 * suggested by itself.
 */
function HolidayPrices({ businessId, state: { form, set }, isAdmin }: PartProps) {
  const { t } = useTranslation();
  const { price_adjustments } = form.values;
  const choose = () =>
    openShopScreen('HOLIDAY_PAY_LIST_SCREEN', {
      businessId,
      type: HolidayPayViewType.SELECT,
      selectedData: price_adjustments,
      // An answer of undefined keeps the selection. An empty list is truthy and therefore clears
      // it, so the two must not be confused.
      callback: (ids?: string[]) => ids && set({ price_adjustments: ids }),
    });
  return (
    <MySettingTwoLines
      isRequired
      label={t('title_admin_create_product_price_adjustment')}
      value={t('title_admin_create_product_price_adjustment_number').format(price_adjustments.length)}
      isDisable={!isAdmin || !hasShopScreens()}
      onPress={choose}
    />
  );
}

/**
 * The position carries the meaning: 0 for a new product or a copy, 1 for a stored one that an
 * admin changes, 2 for a stored one that is only read. The screen computes this index, so the
 * order must stay.
 */
const titles = {
  hotel: ['title_hotel_room_create', 'title_hotel_room_update', 'title_hotel_room_info'],
  other: ['title_product_create', 'title_product_update', 'title_product_info'],
} as const;

/**
 * Builds the handler of the delete button. It asks first; what agreeing does then depends on the
 * product. With active kiosk groups it opens a warning and sends nothing, otherwise it calls the
 * form's remove.
 */
function useDeletion({ businessId, productUpdate }: ProductFormParams, { isHotel, remove }: ProductFormState) {
  const { t } = useTranslation();
  const refuse = () =>
    warningModal(
      businessId,
      t(isHotel ? 'title_delete_room_warning' : 'title_delete_product_warning'),
      t(isHotel ? 'title_delete_room_warning_please_complete' : 'title_delete_product_warning_please_complete'),
      t('btn_delete_product_warning_cancel'),
    );
  // The flag about kiosk groups comes from the product in the params, not from the form's values,
  // so it is as old as the record the screen was opened with.
  return () =>
    showAlertDialog({
      message: t('title_delete_product_confirm'),
      buttons: [
        { text: t('btn_delete_product_warning_cancel'), style: 'cancel' },
        {
          text: t('btn_delete_product_confirm_ok'),
          onPress: productUpdate?.have_active_kiosk_groups ? refuse : remove,
        },
      ],
    });
}

/** The form of a product or a room. Members of the business who don't manage it can only read it. */
export function CreateProductScreen(params: ProductFormParams) {
  const { businessId } = params;
  const { t } = useTranslation();
  const { color } = useTheme();
  const state = useProductForm(params);
  const { mode, form, set, isHotel, screen } = state;
  const isAdmin = useAdmin(businessId);
  const confirmDeletion = useDeletion(params, state);
  // The device's back button takes the same way out as the button in the header, so changes that
  // aren't saved are handled alike.
  useBackHandlerWhenFocused(state.leave);

  const isStored = mode === ProductFormMode.UPDATE;
  // A stored room opened by an admin gives titles.hotel[1], 'title_hotel_room_update'; another
  // member gets index 2. The admin check matters only for stored products: a new one or a copy has
  // index 0.
  const title = titles[isHotel ? 'hotel' : 'other'][isStored ? (isAdmin ? 1 : 2) : 0];
  // There is nothing to delete before a copy has been created.
  const canDelete = isStored && isAdmin;
  const part = { businessId, state, isAdmin };
  // The header lies outside renderByState, so the way back remains while a new product waits for
  // its generated code or shows that this has failed.
  return (
    <TitledScreen
      title={t(title)}
      onLeftPress={state.leave}
      hideRightComponent={!canDelete}
      rightCustomComponent={<Trash2 size={normalize(22)} color={color.text[100]} />}
      rightLabel={t('btn_delete_product_confirm_ok')}
      onRightPress={confirmDeletion}
    >
      {screen.renderByState(
        screen.screenState,
        <MyKeyboardAwareScrollView>
          <Codes {...part} />
          <MyImagesSelector
            label={t('title_product_create_add_image_video')}
            items={form.values.imagesSelected}
            canEdit={isAdmin}
            onDataChanged={imagesSelected => set({ imagesSelected })}
            style={styles.pictures}
          />
          <Texts {...part} />
          <Amenities {...part} />
          {isHotel && (
            <PeopleRow
              label={t('title_product_create_standard_num_of_person')}
              count={form.values.standard_num_of_person}
              onChange={form.change('standard_num_of_person')}
              canEdit={isAdmin}
            />
          )}
          <PeopleRow
            label={t('title_product_create_max_num_of_person')}
            count={form.values.capacity}
            onChange={form.change('capacity')}
            canEdit={isAdmin}
          />
          {isAdmin && <FieldError text={form.errorOf('capacity')} />}
          <Type {...part} />
          {isHotel && <Category {...part} />}
          <Prices {...part} />
          {isHotel && <HolidayPrices {...part} />}
          {isAdmin && (
            <>
              <MyDivider type={DividerType.md} style={styles.divider} />
              <MyPrimaryButton
                title={t(isStored ? 'btn_product_update' : 'btn_product_create')}
                onPress={state.submit}
                style={styles.submit}
              />
            </>
          )}
        </MyKeyboardAwareScrollView>,
      )}
    </TitledScreen>
  );
}

const styles = StyleSheet.create({
  pictures: { marginTop: Spacing.smd, marginHorizontal: Spacing.md },
  type: { flex: 1, gap: Spacing.xxxs },
  fee: { marginTop: Spacing.smd },
  divider: { marginTop: Spacing.md },
  submit: { marginHorizontal: Spacing.md, marginVertical: Spacing.sm },
});
