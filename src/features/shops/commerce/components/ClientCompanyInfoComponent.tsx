/*
 * Draws the head of a business's page: portrait, name, rating, votes, a row of actions, and
 * notices. The exported component reads the business from the store and hands the same record to
 * its parts. For a company the stars, the votes and the notice about its state are left out. The
 * only state kept here is the short pause of the share button; following is left to its own hook.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import Heart from 'lucide-react-native/icons/heart';
import MapPin from 'lucide-react-native/icons/map-pin';
import Phone from 'lucide-react-native/icons/phone';
import Share2 from 'lucide-react-native/icons/share-2';
import Store from 'lucide-react-native/icons/store';
import Ticket from 'lucide-react-native/icons/ticket';
import { Fragment, useState } from 'react';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { BusinessModel } from '@/core/network/answers/business';
import { useAppSelector } from '@/core/store/store';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { StarRating } from '@/core/ui/controls/StarRating';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { MyRow } from '@/core/ui/layout/containers';
import { MyVerticalDivider } from '@/core/ui/layout/dividers';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm, MyTextMediumXs, MyTextSm, MyTextXs } from '@/core/ui/text/textVariants';
import { useCustomTheme } from '@/core/ui/theme/useCustomTheme';
import { makeCall } from '@/core/utils/actions/links';
import { generateLink } from '@/core/utils/actions/makeLinks';
import { shareLink } from '@/core/utils/actions/shareLink';
import { DynamicLinkType } from '@/core/utils/appLinks/dynamicLinkType';
import { getImageUrl } from '@/core/utils/files/mediaRecords';
import { formatNumber } from '@/core/utils/number';
import { openShopScreen } from '@/features/shops/business/data/shopScreens';
import { getBusinessStateErrorMessage } from '@/features/shops/business/functions/businessState';
import { isCompanyBusiness } from '@/features/shops/business/functions/categories';
import { clientBusinessDetailSelector } from '../data/clientSlice';
import { useClientBusinessFollow } from '../hooks/useClientBusinessFollow';
import { TitleBusinessName } from './TitleBusinessName';

const AVATAR = normalize(78);
const ICON = normalize(22);
/** A second press on the share button would open a second sheet. */
const SHARE_PAUSE = 1000;

interface Part {
  business: BusinessModel;
}

/**
 * The portrait opens in the image viewer when pressed. Without a picture there is nothing to open,
 * so the press is disabled and the shop icon stands in.
 */
function Portrait({ business }: Part) {
  const avatar = getImageUrl(business.avatar);
  // The viewer takes a list of pictures, so the only one is passed as a list of one, opened at
  // index 0.
  const open = () => navigate(ScreenConstant.MY_PREVIEWER_IMAGE, { images: [avatar], index: 0 });
  return (
    <MyTouchableOpacity
      aria-label={business.name ?? undefined}
      disabled={!avatar}
      onPress={open}
      style={styles.portrait}
    >
      <MyAvatar
        source={avatar}
        size={AVATAR}
        defaultAvatar={<Store color="#858585" />}
        defaultAvatarSize={normalize(32)}
      />
    </MyTouchableOpacity>
  );
}

function Votes({ business }: Part) {
  const { t } = useTranslation();
  const { color } = useCustomTheme(business.id);
  // The votes may be missing altogether. The empty object then leaves the three counts undefined,
  // and they are shown as 0.
  const { top_3, top_5, top_7 } = business.vote_data ?? {};
  // Each chip is a label, a count, a fill and an ink. The fill colours both the border and the
  // ground of the label, so the ink has to be readable on it.
  const chips = [
    [t('title_client_business_detail_top3_vote'), top_3, color.primary, color.primaryContrast],
    [t('title_client_business_detail_top5_vote'), top_5, color.chat.background, '#0A0A0A'],
    [t('title_client_business_detail_top7_vote'), top_7, color.secondaryGreen, '#FFFFFF'],
  ] as const;
  // The translated label is also the key, so the three texts must differ from one another in every
  // language.
  return (
    <MyRow style={styles.votes}>
      {chips.map(([label, count, fill, ink]) => (
        <MyRow key={label} style={[styles.vote, { borderColor: fill }]}>
          <MyTextXs
            autolink={false}
            numberOfLines={1}
            style={[styles.voteLabel, { backgroundColor: fill, color: ink }]}
          >
            {label}
          </MyTextXs>
          <MyTextMediumXs autolink={false} style={styles.voteCount}>
            {formatNumber(count ?? 0)}
          </MyTextMediumXs>
        </MyRow>
      ))}
    </MyRow>
  );
}

function Stars({ business }: Part) {
  // Without reviews the business shows 0 stars. The average isn't rounded here: 4.25 appears as
  // 4.25 beside the stars.
  const stars = business.reviews?.avg_star ?? 0;
  return (
    <MyRow style={styles.stars}>
      <StarRating isDisable rating={stars} starSize={normalize(18)} />
      <MyTextMediumSm autolink={false}>{stars}</MyTextMediumSm>
    </MyRow>
  );
}

interface ActionProps {
  icon: ReactNode;
  caption: string;
  onPress: () => void;
  isDisabled?: boolean;
}

/**
 * Takes an equal share of the row's width. The caption stays on one line and shrinks if it must,
 * so that a long translation doesn't make the row higher.
 */
const Action = ({ icon, caption, onPress, isDisabled }: ActionProps) => (
  <MyTouchableOpacity disabled={isDisabled} onPress={onPress} style={styles.action}>
    {icon}
    <MyTextXs autolink={false} numberOfLines={1} adjustsFontSizeToFit style={styles.centred}>
      {caption}
    </MyTextXs>
  </MyTouchableOpacity>
);

/**
 * The link has to be generated before it can be shared, so there is a delay between the press and
 * the sheet.
 */
const share = async (id: string) => shareLink(await generateLink({ type: DynamicLinkType.BUSINESS, id }, true));

function Actions({ business }: Part) {
  const { t } = useTranslation();
  const { color } = useCustomTheme(business.id);
  const { isFollowing, onFollowChange } = useClientBusinessFollow(business);
  const [isSharing, setIsSharing] = useState(false);
  const [ink, accent] = [color.text[80], color.primary];

  // The button is disabled before the sharing starts, which covers the time in which the link is
  // generated. A timer frees it after 1000 ms, whether or not the sheet has appeared by then.
  function pressShare() {
    setIsSharing(true);
    setTimeout(() => setIsSharing(false), SHARE_PAUSE);
    void share(business.id);
  }
  // The order counts: the follow action has to stay at index 3, because the row below recognises
  // it by that. An action inserted before it requires the index there to change.
  const actions: ActionProps[] = [
    {
      icon: <MapPin size={ICON} color={ink} />,
      caption: t('title_client_business_detail_address'),
      onPress: () =>
        openShopScreen('MAP_NEAR_BY_ADDRESS', {
          location: business.address,
          businessDefault: business,
          titleHeader: t('title_client_business_map_address'),
        }),
    },
    {
      icon: <Phone size={ICON} color={ink} />,
      caption: t('title_client_business_detail_contact'),
      onPress: () => void makeCall(business.phone),
    },
    {
      icon: <Share2 size={ICON} color={ink} />,
      caption: t('title_client_business_detail_share'),
      isDisabled: isSharing,
      onPress: pressShare,
    },
    {
      icon: <Heart size={ICON} color={isFollowing ? accent : ink} fill={isFollowing ? accent : 'none'} />,
      caption: t(isFollowing ? 'title_client_business_detail_un_follow' : 'title_client_business_detail_follow'),
      onPress: onFollowChange,
    },
  ];
  // The follow caption changes with its state; as a key it would mount that button anew at each
  // change, so it has a fixed key instead. A divider precedes each action but the first: four
  // actions, three dividers.
  return (
    <MyRow style={styles.actions}>
      {actions.map((action, index) => (
        <Fragment key={index === 3 ? 'follow' : action.caption}>
          {index > 0 && <MyVerticalDivider style={styles.line} />}
          <Action {...action} />
        </Fragment>
      ))}
    </MyRow>
  );
}

/** Why nothing can be ordered now. */
function StateNotice({ business }: Part) {
  const { accents } = useCustomTheme(business.id).color;
  const notice = getBusinessStateErrorMessage(business);
  // Without a message the whole box is left out, as an empty one would still show its colour and
  // padding.
  if (!notice) return null;
  return (
    <View style={[styles.notice, { backgroundColor: accents.primaryLight }]}>
      <MyTextSm style={[styles.centred, { color: accents.primary }]}>{notice}</MyTextSm>
    </View>
  );
}

/**
 * Leads customers to the vouchers of this business. It doesn't check whether there are any: the
 * caller shows it only if the record lists at least one.
 */
function VouchersButton({ business }: Part) {
  const { t } = useTranslation();
  const { color } = useCustomTheme(business.id);
  return (
    <MyTouchableOpacity
      onPress={() => openShopScreen('CLIENT_VOUCHER_LIST_BY_BUSINESS', { businessId: business.id })}
      style={[styles.vouchers, { backgroundColor: color.primaryLight }]}
    >
      <Ticket size={normalize(18)} color={color.primary} />
      <MyTextMediumXs style={styles.shrink}>{t('btn_client_business_info_receive_voucher')}</MyTextMediumXs>
      <ChevronRight size={normalize(18)} color={color.text[60]} />
    </MyTouchableOpacity>
  );
}

/** The head of a business's page, as customers see it. It reaches up into the picture above it. */
export function ClientCompanyInfoComponent({ businessId }: { businessId?: string }) {
  // The hooks stand before the early return because they must run in the same order on each
  // render. That is why the theme is asked for with an id that may be undefined.
  const { t } = useTranslation();
  const { color } = useCustomTheme(businessId);
  const business = useAppSelector(clientBusinessDetailSelector(businessId));
  // Nothing is drawn until the store holds the business, so the parts can rely on having a record.
  if (!business) return null;
  // The deposit notice and the vouchers button don't depend on this: they go by the record alone
  // and can appear for a company too.
  const isShop = !isCompanyBusiness(business);
  // The vouchers' length is turned into a boolean because React would render a plain 0, and React
  // Native doesn't accept text outside a text component.
  return (
    <View style={[styles.block, { backgroundColor: color.background.primary }]}>
      <Portrait business={business} />
      <TitleBusinessName autolink={false} numberOfLines={2} ellipsizeMode="tail" style={styles.name}>
        {business.name}
      </TitleBusinessName>
      {isShop && <Stars business={business} />}
      {isShop && <Votes business={business} />}
      <Actions business={business} />
      {isShop && <StateNotice business={business} />}
      {business.deposit_settings?.need_deposit && (
        <View style={[styles.notice, { backgroundColor: color.secondaryLight }]}>
          <MyTextXs style={{ color: '#0A0A0A' }}>{t('title_business_deposit_description')}</MyTextXs>
        </View>
      )}
      {!!business.vouchers?.length && <VouchersButton business={business} />}
    </View>
  );
}

/**
 * The negative margin lifts the portrait over the picture above: of its 78 units 65 reach up, and
 * 13 remain inside the block. The hidden overflow of a vote clips the label's fill to the rounded
 * border.
 */
const styles = StyleSheet.create({
  block: { alignItems: 'center', gap: Spacing.sm, paddingBottom: Spacing.md },
  portrait: { marginTop: normalize(-65) },
  name: { paddingHorizontal: Spacing.md },
  stars: { alignItems: 'center', gap: Spacing.xs },
  votes: { gap: Spacing.xs, paddingHorizontal: Spacing.md },
  vote: { flexShrink: 1, alignItems: 'center', borderWidth: 1, borderRadius: RadiusSizes.xs, overflow: 'hidden' },
  voteLabel: { flexShrink: 1, paddingHorizontal: Spacing.xls, paddingVertical: Spacing.xxxs },
  voteCount: { paddingHorizontal: Spacing.xls },
  actions: { alignSelf: 'stretch', alignItems: 'center', paddingHorizontal: Spacing.xs },
  action: { ...globalStyles.center, flex: 1, gap: Spacing.xxs, paddingVertical: Spacing.xs },
  line: { height: normalize(28) },
  centred: { textAlign: 'center' },
  notice: { alignSelf: 'stretch', marginHorizontal: Spacing.md, padding: Spacing.sm, borderRadius: RadiusSizes.md },
  vouchers: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    maxWidth: '100%',
    paddingHorizontal: Spacing.sm,
    paddingVertical: Spacing.xs,
    borderRadius: RadiusSizes.md,
  },
  shrink: { flexShrink: 1 },
});
