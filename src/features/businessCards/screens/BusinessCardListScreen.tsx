/*
 * Lists the business cards of a `profile`, or one's own without it. The list hook pages through
 * ids only, and each row looks its card up in the store, so a changed card needs no change to the
 * list. With a `callback` the screen becomes a chooser: rows get a radio button, and the button at
 * the bottom hands the ticked card back and leaves. Without it, the rows just show the cards. Both
 * forms share `CardList`; a list without a profile is wrapped for members first.
 */
import CirclePlus from 'lucide-react-native/icons/circle-plus';
import SendHorizontal from 'lucide-react-native/icons/send-horizontal';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack, navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { BusinessCard } from '@/core/network/answers/businessCards';
import { isMe } from '@/core/storage/signInKeys';
import { MyPrimaryBottomButton } from '@/core/ui/buttons/bottomButtons';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { MyCheckbox, TypeCheckBox } from '@/core/ui/controls/MyCheckbox';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { MyDivider } from '@/core/ui/layout/dividers';
import { forMembers } from '@/core/ui/layout/forMembers';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { formatPhone } from '@/core/utils/phone';
import { getPhone, getUserId, isOwnRow, type RowPerson } from '@/features/friends/functions/rowPerson';
import { getFriendshipName } from '@/features/people/functions/userDisplayName';
import { PagedRows } from '@/features/profiles/components/PagedRows';
import { BusinessCardItem } from '../components/BusinessCardItem';
import { getBusinessCardStore, useBusinessCard } from '../data/businessCardStore';
import { idOf, useFetchBusinessCardList } from '../hooks/useFetchBusinessCardList';

interface CardListParams {
  /** Whose cards are listed; one's own without it. */
  profile?: RowPerson;
  /** Ticked at first. */
  idSelected?: string;
  /** With it, one card can be ticked and sent. Called without a card if none is ticked. */
  callback?: (card?: BusinessCard) => void;
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.BUSINESS_CARD_LIST_SCREEN]: CardListParams;
  }
}

/**
 * Passes no `id`, unlike the edit entry in the detail screen's menu.
 */
const createOne = () => navigate(ScreenConstant.CREATE_BUSINESS_CARD_SCREEN);

function Owner({ profile }: { profile: RowPerson }) {
  const { color } = useTheme();
  // One's own name comes straight from the user record; for others the name is taken from the
  // friendship.
  const name = isOwnRow(profile) ? profile.user?.name : getFriendshipName(profile);
  const phone = formatPhone(getPhone(profile));
  return (
    <View style={[styles.owner, { backgroundColor: color.background.secondary }]}>
      <MyAvatar source={getThumbnailUrl(profile.user?.avatar)} size={normalize(48)} />
      <View style={styles.fill}>
        <MyTextBoldSm autolink={false} numberOfLines={1}>
          {name}
        </MyTextBoldSm>
        {phone !== '' && <MyTextXsGray autolink={false}>{phone}</MyTextXsGray>}
      </View>
    </View>
  );
}

interface ChoosableCardProps {
  id: string;
  isChosen: boolean;
  onChoose: (id: string) => void;
}

/**
 * The radio button and the card beside it both call `onChoose`, so a press on the card ticks it
 * here.
 */
function ChoosableCard({ id, isChosen, onChoose }: ChoosableCardProps) {
  const { t } = useTranslation();
  // The card may be missing from the store or have an empty name. The label then falls back to the
  // general title, so that a screen reader still has something to say.
  const name = useBusinessCard(id)?.company_name;
  return (
    <View style={styles.choice}>
      <MyCheckbox
        role="radio"
        aria-label={name || t('title_more_feature_business_card')}
        type={TypeCheckBox.CIRCLE}
        isChecked={isChosen}
        onClick={() => onChoose(id)}
        style={styles.box}
      />
      <BusinessCardItem id={id} onPress={onChoose} style={styles.fill} />
    </View>
  );
}

function CardList() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { profile, idSelected, callback } = useRouteParams(ScreenConstant.BUSINESS_CARD_LIST_SCREEN);
  const userId = profile && getUserId(profile);
  // A profile of the signed-in user counts as well, not just a missing one. This decides whether
  // cards can be created from here, both in the header and in the empty list.
  const isOwn = !userId || isMe(userId);
  const pages = useFetchBusinessCardList(userId);
  // Only an id is kept, as the card itself may change or be deleted while the list is open.
  // `idSelected` is just the start value; later changes to the parameter don't move the tick.
  const [chosenId, setChosenId] = useState(idSelected);
  // The effect does nothing but return its cleanup, and with no dependencies that runs once, when
  // the list unmounts. It passes the store an empty list, so whatever needs a card from this list
  // has to read it before then, as `send` does.
  useEffect(() => () => getBusinessCardStore().createOrUpdateCardList([], true), []);

  function send() {
    // A ticked id counts only while it is in the list. If the list is down to 'a' and 'b' because
    // the ticked 'c' was deleted, the callback gets undefined, the same as with no tick at all.
    // The callback runs before `goBack`, while this screen is still there.
    const isListed = pages.items.some(id => id === chosenId);
    callback?.(isListed ? getBusinessCardStore().getCardItem(chosenId) : undefined);
    goBack();
  }

  // Fills the empty list, but only one's own: somebody else's stays without a button.
  const create = () => (
    <MyPrimaryButton
      title={t('title_business_card_create')}
      onPress={createOne}
      style={styles.create}
      styleButton={styles.room}
    />
  );
  return (
    <TitledScreen
      title={t('title_more_feature_business_card')}
      hideRightComponent={!isOwn}
      rightLabel={t('title_business_card_create')}
      rightCustomComponent={<CirclePlus size={normalize(24)} color={color.primary} />}
      onRightPress={createOne}
    >
      {profile && <Owner profile={profile} />}
      <View role={callback && 'radiogroup'} style={styles.fill}>
        <PagedRows
          rows={pages.items}
          pages={pages}
          getId={idOf}
          extraData={chosenId}
          ListHeaderComponent={<View style={styles.gap} />}
          ItemSeparatorComponent={null}
          empty={<EmptyScreen customComponent={isOwn ? create : undefined} />}
          renderItem={({ item: id }) =>
            callback ? (
              <ChoosableCard id={id} isChosen={id === chosenId} onChoose={setChosenId} />
            ) : (
              <BusinessCardItem id={id} style={styles.card} />
            )
          }
        />
      </View>
      {callback && (
        <>
          <MyDivider />
          <MyPrimaryBottomButton
            title={t('btn_chat_feature_business_card_send')}
            icon={<SendHorizontal size={normalize(20)} color={color.primaryContrast} />}
            onPress={send}
          />
        </>
      )}
    </TitledScreen>
  );
}

/**
 * Wrapped once, outside any component. Wrapping during a render would make a new component type
 * each time, and React would then remount the list and lose its pages and its tick.
 */
const OwnCards = forMembers(CardList);

/** Somebody's business cards: to look at, to look after, or to send one into a chat. Guests may look at others'. */
export function BusinessCardListScreen() {
  // Any profile goes straight to the list, even one's own; only a call without one takes the
  // members' way.
  const { profile } = useRouteParams(ScreenConstant.BUSINESS_CARD_LIST_SCREEN);
  return profile ? <CardList /> : <OwnCards />;
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  gap: { height: Spacing.sm },
  create: { minWidth: normalize(220) },
  room: { paddingHorizontal: Spacing.sm },
  owner: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, padding: Spacing.md },
  card: { marginHorizontal: Spacing.md, marginBottom: Spacing.sm },
  choice: { flexDirection: 'row', marginEnd: Spacing.md, marginBottom: Spacing.sm },
  // The whole strip beside the card can be pressed.
  box: { justifyContent: 'center', paddingHorizontal: Spacing.sm },
});
