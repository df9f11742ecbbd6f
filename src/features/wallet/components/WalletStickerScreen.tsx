/*
 * Shows the person's tags, a button that earns a tag by watching an ad, and the tag history. One
 * fetch delivers both the tags and the history, and its data or error drives the state of the
 * whole screen. The carousel owns the selection, and this screen reads it through a ref when the
 * reward has been earned. Then the tag is claimed by its id, and the lists are fetched again if
 * the claim isn't confirmed.
 */
import CirclePlay from 'lucide-react-native/icons/circle-play';
import { useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { StickerTransaction } from '@/core/network/answers/wallet';
import { MyDivider } from '@/core/ui/layout/dividers';
import { MyPagedList, type MyPagedListHandle } from '@/core/ui/lists/MyPagedList';
import { useMultipleStateHook } from '@/core/ui/lists/screenStates';
import { ButtonSize, normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { MyTextBoldSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useReceiveSticker } from '../hooks/useReceiveSticker';
import { useUserStickerHistoryList } from '../hooks/useUserStickerHistoryList';
import { AdsRewardComponent } from './AdsRewardComponent';
import { MyPostStickers, type PostStickersHandle } from './MyPostStickers';
import { StickerHistoryItem } from './StickerHistoryItem';

/** New rows are measured before the list scrolls to them. */
const BEFORE_SCROLLING = 300;

/**
 * Defined once outside the screen, so that its identity is stable. A component created during
 * rendering would be a new type each time and remount every separator.
 */
const DarkDivider = () => <MyDivider isDark />;

/** The wallet's tab of tags. */
export function WalletStickerScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { data, error, fetchData } = useUserStickerHistoryList();
  const { receiveSticker } = useReceiveSticker();
  const refresh = () => void fetchData();
  const screen = useMultipleStateHook(refresh);
  const stickers = useRef<PostStickersHandle>(null);
  const list = useRef<MyPagedListHandle<StickerTransaction>>(null);

  // Wrapped as an effect event so that the effect below depends on the data alone and not on the
  // screen object.
  const showContent = useEffectEvent(() => screen.setContentState());
  // New data first switches the screen to its content, as the list has to be there before it can
  // scroll. Further data within the 300 ms cancels the pending scroll and starts another, and so
  // does leaving the screen cancel it.
  useEffect(() => {
    if (!data) return undefined;
    showContent();
    const timer = setTimeout(() => list.current?.scrollToTop(true), BEFORE_SCROLLING);
    return () => clearTimeout(timer);
  }, [data]);
  // A failure replaces the screen only while there is no data. After a failed refresh the earlier
  // tags and history stay visible.
  const showFailure = useEffectEvent((message?: string) => {
    if (!data) screen.setErrorState(message);
  });
  useEffect(() => {
    if (error) showFailure(error.message);
  }, [error]);

  // Asks for the selected id only now, so a swipe made before the reward still counts. The id
  // falls back to an empty string if the carousel isn't mounted.
  async function collectTag() {
    const isConfirmed = await receiveSticker(stickers.current?.getStickerIdSelected() ?? '');
    // The tag may be there all the same, if only the answer was lost.
    if (!isConfirmed) refresh();
  }

  // True both before any data and for an empty list of tags. The ad is then disabled and the
  // button drawn in grey, since there is no tag to select.
  const hasNone = !data?.user_stickers.length;
  const buttonText = hasNone ? color.text[60] : color.primaryContrast;
  return screen.renderByState(
    screen.screenState,
    <View style={styles.fill}>
      <View style={[styles.band, { backgroundColor: color.primaryLight }]}>
        <MyPostStickers ref={stickers} items={data?.user_stickers} />
        <AdsRewardComponent disabled={hasNone} onEarnedReward={() => void collectTag()}>
          <View style={[styles.button, { backgroundColor: hasNone ? color.interface[30] : color.primary }]}>
            <CirclePlay size={normalize(20)} color={buttonText} />
            <MyText numberOfLines={2} style={[styles.shrinking, { color: buttonText }]}>
              {t('btn_wallet_sticker_earn_from_ads')}
            </MyText>
          </View>
        </AdsRewardComponent>
      </View>
      <MyTextBoldSm style={styles.heading}>{t('title_wallet_sticker_history')}</MyTextBoldSm>
      <MyDivider isDark />
      <MyPagedList
        ref={list}
        data={data?.items}
        onRefresh={refresh}
        renderItem={({ item }) => <StickerHistoryItem item={item} />}
        ItemSeparatorComponent={DarkDivider}
      />
    </View>,
  );
}

/**
 * The button has a minimum height, not a fixed one, so it can grow when its text takes two lines.
 * The text shrinks to leave room for the icon.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  band: { gap: Spacing.md, paddingVertical: Spacing.md },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.xs,
    minHeight: ButtonSize.md,
    marginHorizontal: Spacing.md,
    paddingHorizontal: Spacing.sm,
    borderRadius: RadiusSizes.md,
  },
  shrinking: { flexShrink: 1 },
  heading: { paddingHorizontal: Spacing.md, paddingVertical: Spacing.sm },
});
