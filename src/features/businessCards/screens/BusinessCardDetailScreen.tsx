/*
 * Shows one business card and, where the caller passes a `callback`, a button to save it. A stored
 * card comes by `id`: it is fetched into the store and read from there. A preview comes as
 * `cardData`, which goes before the stored card and keeps it from being fetched. The menu depends
 * on who owns the stored card and is hidden for a preview. Saving is left to the `callback`, and
 * the page closes only if that resolves to true.
 */
import { NavigationRouteContext } from '@react-navigation/core';
import EllipsisVertical from 'lucide-react-native/icons/ellipsis-vertical';
import Info from 'lucide-react-native/icons/info';
import { use, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '@/core/i18n/i18n';
import { useTranslation } from '@/core/i18n/useTranslation';
import { closePages } from '@/core/navigation/formPages';
import { requireLoginAndRun } from '@/core/navigation/loginGate';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { BusinessCard } from '@/core/network/answers/businessCards';
import { isMe } from '@/core/storage/signInKeys';
import { MyPrimaryBottomButton } from '@/core/ui/buttons/bottomButtons';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { FailedRequest } from '@/core/ui/lists/FailedRequest';
import { HomeLoading } from '@/core/ui/lists/screenStates';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openActionSheet, openModal } from '@/core/ui/modals/modalRegistry';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatNumber } from '@/core/utils/number';
import { ReportType } from '@/features/support/constants/reportType';
import { CardDetails, type ShownCard } from '../components/CardDetails';
import { getBusinessCardAction, type BusinessCardAction } from '../components/getBusinessCardAction';
import { CARD_FEE, CardLimitType } from '../constants/cardTypes';
import { hasOwnCard, useBusinessCard, useBusinessCardStore } from '../data/businessCardStore';
import { deleteBusinessCardConfirm } from '../data/changeCards';
import { useCloseWhenDeleted } from '../hooks/useCloseWhenDeleted';
import { useFetchBusinessCardDetail } from '../hooks/useFetchBusinessCardDetail';

interface CardDetailParams {
  /** A stored card. */
  id?: string;
  /** A card that isn't saved yet. */
  cardData?: ShownCard;
  /** Saves it, and resolves to whether it did. */
  callback?: () => Promise<boolean>;
  /** It is a new one. */
  isCreate?: boolean;
  /** False where the card's owner has sent it. */
  isNeedMask?: boolean;
}

/**
 * Adds this screen's parameters to the shared `RouteParams` by declaration merging, which is what
 * gives `useRouteParams` their types below.
 */
declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.BUSINESS_CARD_DETAIL_SCREEN]: CardDetailParams;
  }
}

/**
 * The keys of `actions` decide which entries the sheet shows, and the chosen entry's `id` finds
 * its function again. An action added here therefore also needs an entry from
 * `getBusinessCardAction`.
 */
function openMenu({ id, user_id, card_limit_type }: BusinessCard) {
  const actions: Partial<Record<BusinessCardAction, () => unknown>> = isMe(user_id)
    ? {
        EDIT: () => navigate(ScreenConstant.CREATE_BUSINESS_CARD_SCREEN, { id }),
        ...(card_limit_type !== CardLimitType.UNLIMITED && {
          // An unlimited card gets no such entry, so its owner can only edit it.
          DELETE: () => deleteBusinessCardConfirm({ card_id: id }),
        }),
      }
    : {
        // Guests can open this screen too, so the report waits for a login.
        REPORT: () =>
          requireLoginAndRun(() => openModal(ModalName.REPORT, { reportId: id, reportType: ReportType.BUSINESS_CARD })),
      };
  openActionSheet({
    title: i18n.t('title_business_card_action'),
    datas: Object.keys(actions).map(action => getBusinessCardAction(action as BusinessCardAction)),
    onPress: entry => entry && void actions[entry.id]?.(),
  });
}

function Fee() {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <View style={[styles.fee, { borderColor: color.interface[30] }]}>
      <View style={styles.amount}>
        <MyTextSm>{t('title_business_card_create_payment_amount')}</MyTextSm>
        <MyTextBold style={{ color: color.primary }}>
          {t('title_total_amount_via_v').format(formatNumber(CARD_FEE))}
        </MyTextBold>
      </View>
      <View style={styles.note}>
        <Info size={normalize(16)} color={color.text[60]} />
        <MyTextXsGray style={styles.fill}>{t('title_total_amount_via_v_warning')}</MyTextXsGray>
      </View>
    </View>
  );
}

/** The button that saves a previewed card, and above it what a further card costs. */
function SaveFooter({ callback, isCreate }: Required<Pick<CardDetailParams, 'callback' | 'isCreate'>>) {
  const { t } = useTranslation();
  const ownsCard = useBusinessCardStore(hasOwnCard);
  const [isSaving, setIsSaving] = useState(false);
  // Follows `ownsCard`, but stands still during a save. When a first card is saved, the store may
  // hold it before the page has closed; with `ownsCard` read directly, the fee would then flash up
  // for a card that was free.
  const [isCharged, setIsCharged] = useState(ownsCard);
  // The card that is being created doesn't count. One that is found out about does.
  if (!isSaving && isCharged !== ownsCard) setIsCharged(ownsCard);

  // The route of the page around this footer. Its key lets `save` close exactly this page,
  // whichever one is on top by then.
  const page = use(NavigationRouteContext);
  async function save() {
    // Disables the button until the callback has answered. After a success it stays disabled, so
    // that a second press can't save the card again while the page closes; after a false it can be
    // pressed once more.
    setIsSaving(true);
    if (await callback()) closePages([page?.key ?? '']);
    else setIsSaving(false);
  }
  return (
    <>
      {isCreate && isCharged && <Fee />}
      <MyPrimaryBottomButton
        title={t(isCreate ? 'btn_business_card_create' : 'btn_business_card_update')}
        disable={isSaving}
        onPress={() => void save()}
      />
    </>
  );
}

/** One business card: a stored one, or the preview of one that is being written. */
export function BusinessCardDetailScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const params = useRouteParams(ScreenConstant.BUSINESS_CARD_DETAIL_SCREEN);
  const { id, cardData, callback, isCreate = false, isNeedMask = true } = params;
  const stored = useBusinessCard(id);
  // A preview passes no id, so nothing is fetched and loading is false from the start.
  const { isLoading, error, refetch } = useFetchBusinessCardDetail(cardData ? undefined : id);
  useCloseWhenDeleted(id);
  const card = cardData ?? stored;
  // A card without a `user_id`, such as a preview that doesn't name its owner yet, counts as one's
  // own and is shown unmasked. Somebody else's is masked unless the caller sets `isNeedMask` to
  // false.
  const isOwn = !card?.user_id || isMe(card.user_id);

  function renderContent() {
    // The order matters: a retry shows the loading state in place of the old error, and an error
    // hides a card that may still be in the store. If the fetch fails offline but the card is
    // stored, the hook reports no error and the card is drawn.
    if (isLoading) return <HomeLoading />;
    if (error !== undefined) return <FailedRequest message={error} onRetry={refetch} />;
    return card && <CardDetails card={card} isMasked={isNeedMask && !isOwn} />;
  }
  return (
    <TitledScreen
      title={t('title_business_card_detail')}
      hideRightComponent={!stored?.user_id || !!cardData}
      rightLabel={t('title_business_card_action')}
      rightCustomComponent={<EllipsisVertical size={normalize(22)} color={color.text[80]} />}
      onRightPress={() => stored && openMenu(stored)}
    >
      <View style={styles.fill}>{renderContent()}</View>
      {callback && <SaveFooter callback={callback} isCreate={isCreate} />}
    </TitledScreen>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  fee: { gap: Spacing.xs, padding: Spacing.md, paddingBottom: Spacing.xs, borderTopWidth: normalize(1) },
  amount: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  note: { flexDirection: 'row', gap: Spacing.xs },
});
