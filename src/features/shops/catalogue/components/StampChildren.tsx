/*
 * Draws a complete stamp card: a themed picture at the back, a QR tile beside the card's name and
 * grid of cells, and a footer below. `StampChildren` takes the props and passes them on to the
 * grid and the footer, and the frame only handles picture, shape and shadow. The footer has three
 * forms, chosen by the two flags. The stamp may be absent or partly filled, so its fields are read
 * with optional chaining and the card still draws without them.
 */
import Store from 'lucide-react-native/icons/store';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MySecondaryButton } from '@/core/ui/buttons/MySecondaryButton';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { MyImage } from '@/core/ui/images/MyImage';
import type { ImageSource } from '@/core/ui/images/pictureSource';
import { QrCode } from '@/core/ui/images/QrCode';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { ButtonSize, FontSizes, normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextMediumSm, MyTextXs } from '@/core/ui/text/textVariants';
import { DynamicLinkType } from '@/core/utils/appLinks/dynamicLinkType';
import { formatDateMMDDYYYY } from '@/core/utils/dates';
import { getImageUrl } from '@/core/utils/files/mediaRecords';
import { hasShopScreens } from '@/features/shops/business/data/shopScreens';
import { useAdminGiveReward } from '../hooks/useAdminGiveReward';
import { getCommonStampListProp, StampChildrenGrid } from './StampGrid';
import { getChildrenStampBackground } from './stampThemes';
import type { CardStamp, StampTickProps } from './StampTick';

interface ContainerProps {
  showShadow?: boolean;
  /**
   * Ignored when `backgroundComponent` is given. With neither of the two, no background layer is
   * rendered at all.
   */
  backgroundSource?: ImageSource;
  /** In place of the picture. */
  backgroundComponent?: ReactNode;
  children?: ReactNode;
}

/** The frame of a stamp card, with its picture behind the content. */
export const StampContainer = ({ showShadow, backgroundSource, backgroundComponent, children }: ContainerProps) => (
  <View style={[styles.frame, showShadow && globalStyles.shadow]}>
    {backgroundComponent || backgroundSource ? (
      <View aria-hidden style={StyleSheet.absoluteFill}>
        {backgroundComponent ?? (
          <MyImage source={backgroundSource} resizeMode="stretch" containerStyle={globalStyles.fill} />
        )}
      </View>
    ) : null}
    {children}
  </View>
);

export interface StampCardProps {
  stamp?: CardStamp;
  showShadow?: boolean;
  /**
   * Passed down unchanged to the cells, which call it with their index and their reward, if they
   * have one.
   */
  onItemPress?: StampTickProps['onPress'];
  /** With a button for the owner to give the customer a reward. */
  isShowGiveButton?: boolean;
  /** With the card's description in place of its business. */
  isShowDesc?: boolean;
}

/**
 * Without a link the tile still draws a code from a fixed text, so the card keeps its layout, but
 * it is disabled and cannot open the popup.
 */
function QrTile({ link }: { link?: string | null }) {
  const { t } = useTranslation();
  const description = t('title_qr_popup_child_stamp');
  // Runs only with a non-empty link, since the tile is disabled otherwise. The `?? undefined` is
  // there for the type, which turns null into undefined.
  const open = () =>
    openModal(ModalName.QR_CODE_POPUP, {
      qrCodeModel: { type: DynamicLinkType.SERVER, data: { dynamicLink: link ?? undefined } },
      description,
      hideButtons: true,
    });
  return (
    <MyTouchableOpacity aria-label={description} disabled={!link} onPress={open} style={styles.qr}>
      <QrCode text={link || 'QR_TEMPLATE'} size={normalize(64)} quietZone={Spacing.xls} />
    </MyTouchableOpacity>
  );
}

/** A card without an end has no such line. */
function ExpiryLine({ date }: { date?: string | null }) {
  const { t } = useTranslation();
  // Null, undefined and an empty text all count as no end date, so the formatter is never given
  // one of them.
  if (!date) return null;
  return (
    <MyTextXs numberOfLines={1} style={styles.expiry}>
      {t('title_business_stamp_extra_expiry').format(formatDateMMDDYYYY(date))}
    </MyTextXs>
  );
}

/**
 * The flags are tested in order: the give button wins over the description when both are set, and
 * with neither the card shows its business and expiry. The description form has no expiry line.
 */
function Footer({ stamp, isShowGiveButton, isShowDesc }: StampCardProps) {
  const { t } = useTranslation();
  // Called ahead of the branches although only the first one uses it, because React needs the same
  // hooks in the same order on each render. Moving it inside the `if` would break as soon as the
  // flag changed.
  const { onGiveReward } = useAdminGiveReward(stamp?.business_id ?? undefined, stamp?.id, stamp?.uid ?? undefined);
  if (isShowGiveButton) {
    // The expiry line does not depend on `hasShopScreens()`; when that is false, only the button
    // is dropped from the strip.
    return (
      <View style={styles.strip}>
        <ExpiryLine date={stamp?.end_date} />
        {hasShopScreens() && (
          <MySecondaryButton
            title={t('title_business_stamp_give_reward')}
            heightType={ButtonSize.xs}
            onPress={onGiveReward}
          />
        )}
      </View>
    );
  }
  if (isShowDesc) {
    return (
      <View style={styles.box}>
        <MyTextXs autolink={false} numberOfLines={2} style={styles.description}>
          {stamp?.description}
        </MyTextXs>
      </View>
    );
  }
  return (
    <View style={styles.box}>
      <View style={styles.business}>
        <MyAvatar
          source={getImageUrl(stamp?.business?.avatar)}
          size={normalize(24)}
          defaultAvatar={<Store color="#858585" />}
          defaultAvatarSize={normalize(14)}
        />
        <MyTextMediumSm autolink={false} numberOfLines={1} style={styles.shrink}>
          {stamp?.business?.name}
        </MyTextMediumSm>
      </View>
      <ExpiryLine date={stamp?.end_date} />
    </View>
  );
}

/** A whole stamp card. */
export function StampChildren(props: StampCardProps) {
  // The props go whole into `getCommonStampListProp`, which picks out what a grid takes. The
  // card's flags and shadow therefore never reach the grid.
  const { stamp } = props;
  return (
    <StampContainer showShadow={props.showShadow} backgroundSource={getChildrenStampBackground(stamp?.theme_type)}>
      <View style={styles.top}>
        <QrTile link={stamp?.dynamic_link} />
        <View style={styles.cells}>
          <MyTextBold autolink={false} adjustsFontSizeToFit numberOfLines={1} style={styles.name}>
            {stamp?.name}
          </MyTextBold>
          <StampChildrenGrid {...getCommonStampListProp(props)} />
        </View>
      </View>
      <Footer {...props} />
    </StampContainer>
  );
}

/**
 * Base of the footer boxes, spread into `styles.box` below. The last two digits of the colour are
 * its opacity, CC or 204 of 255, about 80%, so the picture shows through a little.
 */
const box = { marginHorizontal: Spacing.sm, padding: Spacing.xls, backgroundColor: '#FFFFFFCC' } as const;

/**
 * The frame's height follows from its width: 344 points wide gives 344 / 1.72 = 200 high.
 * `overflow: 'hidden'` is what cuts the background picture to the rounded corners. Content that
 * needs more height than this is cut off too.
 */
const styles = StyleSheet.create({
  frame: {
    width: '100%',
    aspectRatio: 1.72,
    justifyContent: 'space-between',
    borderRadius: RadiusSizes.md,
    overflow: 'hidden',
  },
  top: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, padding: Spacing.sm, paddingBottom: 0 },
  qr: { borderRadius: RadiusSizes.xs, overflow: 'hidden' },
  cells: { flex: 1, gap: Spacing.xls },
  name: { textAlign: 'center', fontSize: FontSizes.md },
  shrink: { flexShrink: 1 },
  expiry: { textAlign: 'center', color: '#CA251F' },
  strip: { gap: Spacing.xxs, paddingVertical: Spacing.xls, backgroundColor: '#FFFFFFCC' },
  box: { ...box, marginBottom: Spacing.sm, gap: Spacing.xxxs, borderRadius: RadiusSizes.xs },
  description: { textAlign: 'center', fontSize: FontSizes.xxs },
  business: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: Spacing.xls },
});
