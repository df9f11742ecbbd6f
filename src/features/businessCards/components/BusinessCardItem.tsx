/*
 * Shows one business card in a list, read from the card store by its id. Who owns the card decides
 * the rest: the owner gets buttons to edit and delete it and a footer with its validity, while
 * others get only the card, which opens its details or calls `onPress`. What the buttons and the
 * footer offer also depends on the card's type, which is worked out against the clock.
 */
import Pencil from 'lucide-react-native/icons/pencil';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate, push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { BusinessCard } from '@/core/network/answers/businessCards';
import { isMe } from '@/core/storage/signInKeys';
import { MyIconButton, MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm, MyTextMediumXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useByClock } from '@/core/utils/hooks/useClock';
import { BusinessCardBaseInfoItem } from '@/features/messages/components/BusinessCardBaseInfoItem';
import { CardExpiredType } from '../constants/cardTypes';
import { useBusinessCard } from '../data/businessCardStore';
import { deleteBusinessCardConfirm, renewBusinessCard } from '../data/changeCards';
import { getBusinessCardType } from '../functions/getBusinessCardType';
import { CardAvatar } from './CardAvatar';

/** How long one's own card is valid, and the button that extends it. */
function CardValidity({ card }: { card: BusinessCard }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // Title and type are both worked out within `useByClock`, because a card can expire while it is
  // on the screen, without any change to its record.
  const title = useByClock(() => getBusinessCardType(card, t).title);
  const type = useByClock(() => getBusinessCardType(card, t).type);
  // This decides only the colours. The renew button depends on `UNLIMITED` instead, so a card that
  // has expired can still be renewed, and one without a limit has nothing to extend.
  const isExpired = type === CardExpiredType.EXPIRED;
  return (
    <View style={[styles.footer, { borderColor: color.interface[30] }]}>
      <MyTextMediumXs
        autolink={false}
        style={[
          styles.badge,
          {
            color: isExpired ? color.accents.primary : color.primary,
            backgroundColor: isExpired ? color.accents.primaryLight : color.primaryLight,
          },
        ]}
      >
        {title}
      </MyTextMediumXs>
      {type !== CardExpiredType.UNLIMITED && (
        <MyPrimaryTextButton
          title={t('btn_business_card_renew')}
          onPress={() => renewBusinessCard({ card_id: card.id })}
        />
      )}
    </View>
  );
}

/**
 * Edit is offered for any card of one's own, delete only for those that are not `UNLIMITED`.
 */
function OwnerButtons({ card }: { card: BusinessCard }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const icon = { size: normalize(20), color: color.interface[80], strokeWidth: 1.75 };
  // Part of both buttons' labels, so a screen reader can tell the buttons of one card in the list
  // from those of another.
  const name = card.company_name ?? '';
  // No `t` is passed, as only the type is used here and not the title.
  const type = useByClock(() => getBusinessCardType(card).type);
  return (
    <View style={styles.buttons}>
      <MyIconButton
        aria-label={`${t('menu_business_card_edit')}: ${name}`}
        icon={<Pencil {...icon} />}
        onPress={() => navigate(ScreenConstant.CREATE_BUSINESS_CARD_SCREEN, { id: card.id })}
      />
      {type !== CardExpiredType.UNLIMITED && (
        <MyIconButton
          aria-label={`${t('menu_business_card_delete')}: ${name}`}
          icon={<Trash2 {...icon} />}
          onPress={() => deleteBusinessCardConfirm({ card_id: card.id })}
        />
      )}
    </View>
  );
}

interface BusinessCardItemProps {
  /**
   * Only the id is passed in. The card comes from the store, so the list need not hand down a new
   * record when it changes.
   */
  id: string;
  style?: StyleProp<ViewStyle>;
  /** For somebody else's card, in place of opening it. One's own is opened for editing. */
  onPress?: (id: string) => void;
}

/** A business card in a list. Its owner can change, extend and delete it there. */
export function BusinessCardItem({ id, style, onPress }: BusinessCardItemProps) {
  const { color } = useTheme();
  const card = useBusinessCard(id);
  // The store may have no card for this id; then nothing is drawn. Hooks must stay above this
  // line, since React needs the same ones in each render.
  if (!card) return null;
  // A card without a `user_id` counts as somebody else's, so it gets no owner buttons.
  const isOwn = !!card.user_id && isMe(card.user_id);

  // Ownership is checked first: pressing one's own card opens the edit screen even if `onPress`
  // was given. For other cards `onPress` takes precedence over the detail screen.
  function open() {
    if (isOwn) navigate(ScreenConstant.CREATE_BUSINESS_CARD_SCREEN, { id });
    else if (onPress) onPress(id);
    else push(ScreenConstant.BUSINESS_CARD_DETAIL_SCREEN, { id });
  }
  // The owner's buttons and the footer are siblings of the touchable content, not children of it,
  // so pressing them does not also open the card.
  return (
    <View style={[styles.card, { borderColor: color.interface[30], backgroundColor: color.background.primary }, style]}>
      {/* Not a button, which may not contain the links on the card. */}
      <MyTouchableOpacity role="link" onPress={open} style={styles.content}>
        <View style={[styles.head, isOwn && styles.besideButtons]}>
          <CardAvatar source={card.avatar} size={32} drawingSize={20} />
          {!!card.company_name && (
            <MyTextBoldSm autolink={false} numberOfLines={2} style={styles.name}>
              {card.company_name}
            </MyTextBoldSm>
          )}
        </View>
        <BusinessCardBaseInfoItem item={card} />
      </MyTouchableOpacity>
      {isOwn && <OwnerButtons card={card} />}
      {isOwn && <CardValidity card={card} />}
    </View>
  );
}

/**
 * `buttons` is placed absolutely and takes no room in the layout, so on one's own cards
 * `besideButtons` keeps 72 points free for it beside the name. `head` is at least 32 high and
 * starts `Spacing.sm` from the top, the same as `buttons`, which puts a one-line name level with
 * the icons. Change these together. `end` instead of `right` lets the corner switch sides in
 * right-to-left layouts.
 */
const styles = StyleSheet.create({
  card: { borderWidth: normalize(1), borderRadius: normalize(12) },
  content: { padding: Spacing.sm },
  head: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs, minHeight: normalize(32) },
  besideButtons: { marginEnd: normalize(72) },
  name: { flex: 1 },
  buttons: {
    position: 'absolute',
    top: Spacing.sm,
    end: Spacing.sm,
    height: normalize(32),
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.md,
  },
  footer: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: Spacing.xs,
    marginHorizontal: Spacing.sm,
    paddingVertical: Spacing.xsm,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  badge: {
    flexShrink: 1,
    paddingHorizontal: Spacing.xs,
    paddingVertical: Spacing.xxxs,
    borderRadius: normalize(6),
    overflow: 'hidden',
  },
});
