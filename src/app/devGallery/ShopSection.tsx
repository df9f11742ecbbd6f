/*
 * Shows what the people of a business see of it: member cells, roles and ranks, a row of the
 * customer table, banners about its state, and dialogs. The member data goes into a private store
 * at load, because the dialog for a new owner reads it from there. That dialog is registered on
 * mount inside a provider for the store, and the openers then refer to it by name. The other
 * examples get their data as props and need no store.
 */
import { useEffect } from 'react';
import type { ComponentProps } from 'react';
import { View } from 'react-native';
import { Provider } from 'react-redux';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { MySecondaryButton } from '@/core/ui/buttons/MySecondaryButton';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal, registerModals } from '@/core/ui/modals/modalRegistry';
import { ButtonSize, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getBusinessAdditionUiData, getQRManagerUiData } from '@/features/shops/business/components/businessBanners';
import { ChooseNewOwnerModal } from '@/features/shops/business/components/ChooseNewOwnerModal';
import {
  CustomerManagerItemWrapper,
  getCustomerManagerStyles,
  getRankIcon,
} from '@/features/shops/business/components/customerTable';
import { MemberManagerCell } from '@/features/shops/business/components/MemberManagerCell';
import { getRoleModelList } from '@/features/shops/business/components/RoleBadge';
import { CustomerOrderField, CustomerRankType } from '@/features/shops/business/constants/customers';
import { RoleType } from '@/features/shops/business/constants/roles';
import { getAllMemberManagerSuccess } from '@/features/shops/business/data/businessSlice';
import { createAppStore } from '../store';
import { Example, Openers, tell } from './Example';

/**
 * Separate from any other store of the app, so what is dispatched here stays within this section's
 * dialog.
 */
const { store } = createAppStore();

/**
 * The order is relied on: the section destructures the array by position into owner, admin and
 * staff.
 */
const members = [
  { member_id: 'ann', role: RoleType.OWNER, user: { id: 'ann', name: 'Ann Owner', phone: '+821012345678' } },
  { member_id: 'bo', role: RoleType.ADMIN, user: { id: 'bo', name: 'Bo Admin', phone: '+821023456789' } },
  { member_id: 'kim', role: RoleType.STAFF, user: { id: 'kim', name: 'Kim Staff', phone: '+84912345678' } },
];
// Stored under the id "shop". The opener with nobody to choose asks for "empty", an id under which
// no members are stored.
store.dispatch(getAllMemberManagerSuccess({ business_id: 'shop', response: { members } }));

/** Modals are rendered outside the section, where there is no store. */
const modals = {
  // The provider sits inside the registered component, so the store travels with the modal
  // wherever it is rendered.
  [ModalName.CHOOSE_NEW_OWNER]: (props: ComponentProps<typeof ChooseNewOwnerModal>) => (
    <Provider store={store}>
      <ChooseNewOwnerModal {...props} />
    </Provider>
  ),
};

/**
 * Carries the limit fields, two for every day, while the taxi benefit below omits them, so the
 * list shows both kinds.
 */
const lunch = { id: 'lunch', name: 'Lunch', is_limited: true, limit_count: 2, duration: 'every_day' };

/**
 * Handlers by label: a press opens the dialog, and nothing runs while the table is built. An
 * applied new owner is reported through tell; the case with nobody to choose passes no callback.
 */
const dialogs = {
  'A new owner': () => openModal(ModalName.CHOOSE_NEW_OWNER, { businessId: 'shop', onApply: tell }),
  'A new owner, with nobody to choose': () => openModal(ModalName.CHOOSE_NEW_OWNER, { businessId: 'empty' }),
  'My benefits': () =>
    openModal(ModalName.My_BENEFIT_LIST_MODAL, {
      benefit: {
        name: 'Waiter',
        role_benefits: [
          { benefit: lunch, amount: 9000, currency: 'KRW' },
          { benefit: { id: 'taxi', name: 'A taxi home after the late shift' }, amount: 20_000, currency: 'KRW' },
        ],
      },
    }),
  'Abbreviations of the customer table': () => openModal(ModalName.CUSTOMER_MANAGER_ANNOTATION_MODAL, {}),
};

/**
 * One entry per state to be announced. The validated state comes twice, with 12 and with 0
 * remaining, since the banner may depend on the duration as well as on the state.
 */
const businesses = [
  { state: 'validated', remaining_duration: 12, expired_at: '2027-03-01' },
  { state: 'validated', remaining_duration: 0 },
  { state: 'is_waiting_validate' },
  { state: 'waiting_payment' },
  { state: 'refused' },
  { state: 'suspense' },
];
/**
 * Three cases for the QR period: no duration known, none left, and 9 left with a date of expiry.
 * An absent duration is not the same as 0.
 */
const qrPeriods = [{}, { qr_remaining_duration: 0 }, { qr_remaining_duration: 9, qr_expired_date: '2027-03-01' }];

/**
 * The field names are taken out of the constant so that they can serve as computed keys below and
 * in the test for the name column.
 */
const { CUSTOMER_NAME, RANK, COUNT_O, COUNT_B, MONEY } = CustomerOrderField;
/**
 * The order of the entries is the order of the columns. The rank is a React element, the other
 * values are text or numbers.
 */
const customer = {
  [CUSTOMER_NAME]: 'Emma Clarke',
  [RANK]: getRankIcon('GOLD'),
  [COUNT_O]: 12,
  [COUNT_B]: 3,
  [MONEY]: '₩84,000',
};

/**
 * Renders one row of the table by walking the fields, with the style of a cell looked up by its
 * field. An object value is taken to be an element and rendered as it is; anything else becomes
 * text. A plain object or null among the values would therefore go to React unconverted.
 */
function Customer() {
  return (
    <View style={{ flexDirection: 'row', paddingHorizontal: Spacing.md }}>
      {Object.entries(customer).map(([field, value]) => (
        <CustomerManagerItemWrapper
          key={field}
          isName={field === CUSTOMER_NAME}
          onPress={() => tell(field)}
          style={getCustomerManagerStyles(field)}
        >
          {typeof value === 'object' ? value : <MyTextXs>{String(value)}</MyTextXs>}
        </CustomerManagerItemWrapper>
      ))}
    </View>
  );
}

/**
 * Collects the banner data for the sample businesses and QR periods and draws it in a single
 * layout, so the component needs the theme both for the helpers and for its own colours.
 */
function Banners() {
  const theme = useTheme();
  // Nine inputs give at most nine banners: a helper may return undefined when there is nothing to
  // announce, and the filter removes those results before the fields are destructured.
  const banners = [
    ...businesses.map(business => getBusinessAdditionUiData(business, theme)),
    ...qrPeriods.map(business => getQRManagerUiData(business, theme)),
  ].filter(banner => banner !== undefined);
  // The colour of the button title decides the kind of button: with one, the outlined secondary
  // button is drawn; without one, the primary button, and only if there is a title. The two
  // conditions exclude each other, so a banner never shows both. Banners are keyed by title, so
  // two with the same title would clash.
  return (
    <View style={{ gap: Spacing.xs, paddingHorizontal: Spacing.md }}>
      {banners.map(({ icon: Icon, buttonIcon: ButtonIcon, buttonTitleColor: outline, ...banner }) => (
        <View
          key={banner.title}
          style={{
            gap: Spacing.xs,
            padding: Spacing.sm,
            borderRadius: 8,
            backgroundColor: banner.backgroundColor,
          }}
        >
          <View style={{ flexDirection: 'row', gap: Spacing.xs }}>
            <Icon size={normalize(20)} color={theme.color.text[80]} />
            <MyTextMediumSm style={{ flex: 1 }}>{banner.title}</MyTextMediumSm>
          </View>
          <MyTextXs>{banner.description}</MyTextXs>
          {banner.buttonTitle && !outline && (
            <MyPrimaryButton
              title={banner.buttonTitle}
              icon={ButtonIcon && <ButtonIcon size={normalize(16)} color={theme.color.primaryContrast} />}
              heightType={ButtonSize.xs}
              style={{ marginHorizontal: 0 }}
            />
          )}
          {outline && (
            <MySecondaryButton
              title={banner.buttonTitle}
              titleColor={outline}
              heightType={ButtonSize.xs}
              style={{ marginHorizontal: 0, borderColor: banner.buttonBorderColor }}
            />
          )}
        </View>
      ))}
    </View>
  );
}

/** What the owners of a business see of it. */
export function ShopSection() {
  // Effects run after the first render is committed, and the dialogs open on a press, so the modal
  // is registered by the time it is asked for.
  useEffect(() => registerModals(modals), []);
  // Taking elements by position may yield undefined as far as the types can tell, hence the
  // optional chaining in the cells. Kim appears twice: as a member waiting for approval and as a
  // selectable row.
  const [ann, bo, kim] = members;
  return (
    <>
      <Openers name="Dialogs about a business’s people" of={dialogs} />
      <Example name="Members">
        <MemberManagerCell item={ann?.user} roleType={ann?.role} description="Owner" isShowMe />
        <MemberManagerCell item={bo?.user} roleType={bo?.role} description="Admin" onPress={() => tell('Bo')} />
        <MemberManagerCell item={kim?.user} roleType={kim?.role} isWaitingMember onApprove={tell} onReject={tell} />
        <MemberManagerCell item={kim?.user} hasCheckbox isSelected onPress={() => tell('Kim')} />
      </Example>
      <Example name="Roles and ranks">
        <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: Spacing.sm, paddingHorizontal: Spacing.md }}>
          {getRoleModelList().map(({ id, name, icon }) => (
            <View key={id} style={{ flexDirection: 'row', alignItems: 'center', gap: Spacing.xxs }}>
              {icon}
              <MyTextXs>{name}</MyTextXs>
            </View>
          ))}
          {Object.values(CustomerRankType).map(rank => (
            <View key={rank} style={{ flexDirection: 'row', alignItems: 'center', gap: Spacing.xxs }}>
              {getRankIcon(rank, false)}
              <MyTextXs>{rank}</MyTextXs>
            </View>
          ))}
        </View>
      </Example>
      <Example name="A customer in the table">
        <Customer />
      </Example>
      <Example name="What an owner has to know">
        <Banners />
      </Example>
    </>
  );
}
