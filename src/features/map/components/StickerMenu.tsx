/*
 * Shows up to three rows of chips: the tabs, the stickers of the open tab and the items that
 * belong to them. What is chosen lives in one state object, which a press replaces with a new one,
 * while the open tab is kept apart, so moving between tabs loses no choice and reports nothing.
 * New choices restart a timer, and when it runs out the filter made from them goes to `callback`.
 * A change of sign-in adjusts the choices as well and so takes the same path.
 */
import Check from 'lucide-react-native/icons/check';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { requireLoginAndRun } from '@/core/navigation/loginGate';
import { useAuth } from '@/core/store/useAuth';
import { chipFrame } from '@/core/ui/buttons/chipFrame';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useMounted } from '@/core/utils/hooks/useMounted';
import { useShadowValue } from '@/core/utils/hooks/useShadowValue';
import { MapPostPrivacyType } from '../constants/audiences';
import { StickerTabType } from '../constants/stickers';
import { getMenuTabName } from '../functions/labels';
import type { StickerFilter } from '../functions/mapQuery';
import {
  chosenItems,
  hasStickers,
  NO_CHOICES,
  toggleItem,
  withStoriesFor,
  type ItemKey,
} from '../functions/stickerFilter';
import { useStickerMenus } from '../hooks/useStickerMenus';

interface ChipProps {
  title: string;
  isSelected: boolean;
  /** Something in it is chosen. */
  isMarked?: boolean;
  onPress: () => void;
}

function Chip({ title, isSelected, isMarked, onPress }: ChipProps) {
  const { color } = useTheme();
  const look = isSelected
    ? { borderColor: color.primary, backgroundColor: color.primaryLight }
    : { borderColor: color.interface[30], backgroundColor: color.interface[0] };
  // A chip that is marked but not selected gets the primary tint for its text and tick, yet keeps
  // the plain frame. That tells a tab with a choice in it from the tab that is open.
  const tint = isSelected || isMarked ? color.primary : color.text[80];
  return (
    <MyTouchableOpacity aria-pressed={isSelected} onPress={() => onPress()} style={[chipFrame, styles.chip, look]}>
      {isMarked && <Check size={normalize(16)} color={tint} />}
      <MyTextMediumXs autolink={false} numberOfLines={1} style={[styles.title, { color: tint }]}>
        {title}
      </MyTextMediumXs>
    </MyTouchableOpacity>
  );
}

function ChipRow({ children }: { children: React.ReactNode }) {
  return (
    <ScrollView
      horizontal
      keyboardShouldPersistTaps="always"
      showsHorizontalScrollIndicator={false}
      style={styles.row}
      contentContainerStyle={styles.chips}
    >
      {children}
    </ScrollView>
  );
}

/** A burst of presses makes one request. */
const PAUSE = 500;

/** Chips that narrow what the map shows. `callback` gets the filter once the person has stopped choosing. */
export function StickerMenu({ callback }: { callback: (filter: StickerFilter) => void }) {
  const { t } = useTranslation();
  const [tab, setTab] = useState<StickerTabType>();
  const [choices, setChoices] = useState(NO_CHOICES);
  const { stickersOf, itemsOf, summaryOf, makeFilter } = useStickerMenus(choices);
  // It is read through `current` only when the timer fires, so `callback` and `makeFilter` needn't
  // be dependencies of the effect, where a new function would restart the wait.
  const report = useShadowValue(() => callback(makeFilter()));
  const isSignedIn = useAuth();

  // Each change clears the timer before it: choices made at 0, 200 and 400 ms give one report, at
  // 900 ms. The cleanup also stops a report after the menu has gone.
  useMounted(() => {
    const timer = setTimeout(() => report.current(), PAUSE);
    return () => clearTimeout(timer);
  }, [choices]);
  // The updater works on the latest choices, so they needn't be a dependency here. If it returns
  // the same object, React keeps the state and the timer isn't restarted.
  useMounted(() => setChoices(current => withStoriesFor(current, isSignedIn)), [isSignedIn]);

  const sticker = hasStickers(tab) ? choices.stickers[tab] : undefined;
  // A tab without stickers shows its items at once. One with stickers holds them back until a
  // sticker is chosen.
  const showsItems = tab && (!hasStickers(tab) || sticker);

  function pressItem(key: ItemKey) {
    const toggle = () => tab && setChoices(toggleItem(choices, tab, key));
    // Only what everybody may see is there for a guest.
    if (tab === 'STORY' && key !== MapPostPrivacyType.OTHERS) requireLoginAndRun(toggle);
    else toggle();
  }

  // `box-none` lets touches in the gaps between the rows through to what lies behind the menu. The
  // row of items is keyed by tab and sticker, so another choice of either mounts a new row,
  // scrolled to its start.
  return (
    <View pointerEvents="box-none" style={styles.menu}>
      <ChipRow>
        {Object.values(StickerTabType).map(type => {
          // The summary decides both the title and the mark, so the two can't disagree: without
          // one, the chip shows the tab's own name and no tick.
          const summary = summaryOf(type);
          return (
            <Chip
              key={type}
              title={summary || getMenuTabName(type, t)}
              isMarked={!!summary}
              isSelected={type === tab}
              onPress={() => setTab(type === tab ? undefined : type)}
            />
          );
        })}
      </ChipRow>
      {hasStickers(tab) && stickersOf(tab).length > 0 && (
        <ChipRow>
          {stickersOf(tab).map(({ key, name }) => (
            <Chip
              key={key}
              title={name}
              isSelected={key === sticker}
              onPress={() => setChoices({ ...choices, stickers: { ...choices.stickers, [tab]: key } })}
            />
          ))}
        </ChipRow>
      )}
      {showsItems && itemsOf(tab).length > 0 && (
        <ChipRow key={tab + sticker}>
          {itemsOf(tab).map(({ key, name }) => (
            <Chip
              key={key}
              title={name}
              isSelected={chosenItems(choices, tab).includes(key)}
              onPress={() => pressItem(key)}
            />
          ))}
        </ChipRow>
      )}
    </View>
  );
}

/**
 * A ScrollView grows by default, so `flexGrow: 0` is what keeps a row as high as its chips. The
 * title may shrink, which lets a long one be cut inside the widest chip.
 */
const styles = StyleSheet.create({
  menu: { gap: Spacing.xls },
  row: { flexGrow: 0 },
  chips: { gap: Spacing.xls, paddingHorizontal: Spacing.md },
  chip: { maxWidth: normalize(200), boxShadow: '0px 1px 3px rgba(10, 10, 10, 0.12)' },
  title: { flexShrink: 1 },
});
