/*
 * Draws one cell of a stamp card as a touchable circle. `StampTick` works out from the stamp
 * whether the cell is ticked and whether a reward belongs to it, then settles the colours and
 * shows either the number or `Reward`. `StampChildrenTick` is the same cell with its colours fixed
 * to those of a card. Nothing is stored here: a press only reports the index and reward to the
 * caller, and the cell changes when a new stamp comes in.
 */
import Gift from 'lucide-react-native/icons/gift';
import PackageCheck from 'lucide-react-native/icons/package-check';
import PackageOpen from 'lucide-react-native/icons/package-open';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import type { StampModel, StampRewardModel } from '@/core/network/answers/stamps';
import { hitSlop } from '@/core/ui/buttons/hitSlop';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { useFastImage } from '@/core/ui/images/pictureSource';
import { FontSizes, normalize } from '@/core/ui/sizes';
import { MyTextMedium } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getPhotoUrl } from '@/core/utils/files/mediaUrls';
import { getRewardByIndex, isStampSelected } from '../functions/stamps';
import { getStampSize, STAMP_ITEM_SIZE } from './stampSizes';

/**
 * All fields are optional, so an unfinished card can be drawn too. Code that reads it must allow
 * for missing fields.
 */
export type CardStamp = Partial<StampModel>;

/** While the owner sets a reward up, its picture may not be uploaded yet. */
type NewReward = StampRewardModel & { avatarLocal?: { uri?: string | null } | null };

export interface StampTickProps {
  /** From 1. */
  index: number;
  stamp?: CardStamp;
  /**
   * `reward` is undefined for a cell that shows only its number.
   */
  onPress?: (index: number, reward?: StampRewardModel) => void;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  isSmall?: boolean;
  stampItemWidth?: number;
  stampItemHeight?: number;
}

/**
 * Each colour is optional and falls back on its own, so a caller may override one and keep the
 * rest.
 */
interface TickLook {
  indexStyle?: StyleProp<TextStyle>;
  indexColor?: string;
  indexColorSelected?: string;
  borderColor?: string;
  borderSelectedColor?: string;
  backgroundColor?: string;
  backgroundSelectedColor?: string;
}

interface RewardProps {
  reward: NewReward;
  /** The colour of the cell's number, which the reward replaces. */
  color: string;
  isTicked: boolean;
  isSmall?: boolean;
  size: number;
}

function Reward({ reward, color, isTicked, isSmall, size }: RewardProps) {
  // The local picture comes first, so a newly chosen one is shown ahead of an uploaded one. `||`
  // also skips an empty `uri`.
  const picture = reward.avatarLocal?.uri || getPhotoUrl(reward.avatar);
  // Stays above the `if` so that the hook runs on every render, with or without a picture.
  const isRemote = useFastImage(picture);
  if (picture) {
    // The picture is 2 smaller than the cell because the circle has a border of 1 on each side: a
    // width of 40 leaves 38. With a picture, only an exchanged reward is marked, by a veil and an
    // icon of half the cell's size.
    return (
      <>
        <MyAvatar rounded source={picture} isFastImage={isRemote} size={size - 2} borderWidth={0} />
        {reward.is_exchanged_reward && (
          <View style={[StyleSheet.absoluteFill, globalStyles.center, styles.veil]}>
            <PackageCheck size={size / 2} color="white" />
          </View>
        )}
      </>
    );
  }
  // Exchanged is tested first, as such a reward may also be ticked. Then a ticked cell shows an
  // open package, and one not yet reached shows a gift.
  const Drawing = reward.is_exchanged_reward ? PackageCheck : isTicked ? PackageOpen : Gift;
  return <Drawing size={normalize(isSmall ? 14 : 20)} color={color} />;
}

/** A cell of a stamp card: its number, or the reward that comes with it. */
export function StampTick(props: StampTickProps & TickLook) {
  const { index, stamp, isSmall, stampItemWidth: width = STAMP_ITEM_SIZE.md.width } = props;
  const { color } = useTheme();
  const isTicked = isStampSelected(index, stamp?.current_user_stamp_tick);
  const reward = getRewardByIndex(index, stamp?.rewards);
  // Both branches give the same three keys, so the code below need not know the state.
  const look = isTicked
    ? {
        backgroundColor: props.backgroundSelectedColor ?? color.secondary,
        borderColor: props.borderSelectedColor ?? color.interface[0],
        text: props.indexColorSelected ?? color.text[80],
      }
    : {
        backgroundColor: props.backgroundColor ?? color.interface[0],
        borderColor: props.borderColor ?? '#E7E7EE',
        text: props.indexColor ?? color.text[60],
      };
  // `text` is taken out because the rest is used directly as a view style, where only the
  // background and border colours belong.
  const { text, ...circle } = look;
  // The touch area is width by height, while the circle inside is width by width. Giving only a
  // width of 40 yields a circle of 40 in an area that keeps the default height. The label joins
  // index and reward name, such as "5, Free coffee", and is just "5" without a reward.
  return (
    <MyTouchableOpacity
      aria-label={[index, reward?.reward_name].filter(Boolean).join(', ')}
      disabled={props.disabled}
      hitSlop={hitSlop}
      onPress={() => props.onPress?.(index, reward)}
      style={[getStampSize(width, props.stampItemHeight ?? STAMP_ITEM_SIZE.md.height), props.style]}
    >
      <View style={[styles.circle, circle, getStampSize(width, width)]}>
        {reward ? (
          <Reward reward={reward as NewReward} color={text} isTicked={isTicked} isSmall={isSmall} size={width} />
        ) : (
          <MyTextMedium
            autolink={false}
            style={[{ color: text }, props.indexStyle ?? { fontSize: isSmall ? FontSizes.xs : FontSizes.md }]}
          >
            {index}
          </MyTextMedium>
        )}
      </View>
    </MyTouchableOpacity>
  );
}

/** In the colours of a card. */
export function StampChildrenTick(props: StampTickProps) {
  // `interface` is a reserved word in modules and cannot name a variable, hence `greys`.
  const { accents, background, interface: greys, text } = useTheme().color;
  // One accent colour plays two parts: border and number before the tick, fill after it.
  // `getCommonStampProp` copies a fixed set of fields, so a new prop of `StampTickProps` must be
  // added there or it will not get through to the cell.
  return (
    <StampTick
      {...getCommonStampProp(props)}
      backgroundColor={greys[0]}
      borderColor={accents.primary}
      indexColor={accents.primary}
      backgroundSelectedColor={accents.primary}
      borderSelectedColor={background.primary}
      indexColorSelected={text[0]}
    />
  );
}

/** What every kind of cell takes. */
export const getCommonStampProp = (props: StampTickProps): StampTickProps => ({
  style: props.style,
  onPress: props.onPress,
  disabled: props.disabled,
  index: props.index,
  stamp: props.stamp,
  isSmall: props.isSmall,
  stampItemWidth: props.stampItemWidth,
  stampItemHeight: props.stampItemHeight,
});

const styles = StyleSheet.create({
  circle: { ...globalStyles.center, borderWidth: 1, borderRadius: 999, overflow: 'hidden' },
  veil: { backgroundColor: '#03030266' },
});
