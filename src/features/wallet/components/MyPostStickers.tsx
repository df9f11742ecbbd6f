/*
 * Lets a person choose one of their tags by swiping or pressing cards in an endless carousel. The
 * selection is kept as an id, not an index, so it survives a new list in another order. Swipes and
 * presses set the id, an effect reports it to the parent, and the ref handle lets the parent read
 * it on demand.
 */
import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import type { HeldSticker } from '@/core/network/answers/wallet';
import { Carousel, type CarouselHandle } from '@/core/ui/carousel/Carousel';
import { normalize, SCREEN_WIDTH } from '@/core/ui/sizes';
import { circularCount } from '../functions/circularCount';
import { MyPostStickerItem } from './MyPostStickerItem';

export interface PostStickersHandle {
  /** The id of the tag in the middle. Empty without any tags. */
  getStickerIdSelected(): string;
}

interface MyPostStickersProps {
  items?: readonly HeldSticker[];
  width?: number;
  defaultIndex?: number;
  onStickerIdChanged?: (id: string) => void;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<PostStickersHandle>;
}

const HEIGHT = normalize(106);
/**
 * One shared array keeps the same identity between renders. A fresh default each time would run
 * the effect on items after every render.
 */
const NO_ITEMS: never[] = [];

const idOf = (item?: HeldSticker) => item?.sticker.id ?? '';

/** The person's tags as a ring of cards. The one in the middle is selected. */
export function MyPostStickers({ ref, items = NO_ITEMS, defaultIndex = 0, ...props }: MyPostStickersProps) {
  // The page takes 60% of the width: of 400, the middle card's page gets 240 and 160 remain for
  // the neighbours on both sides.
  const { width = SCREEN_WIDTH, onStickerIdChanged } = props;
  const carousel = useRef<CarouselHandle>(null);
  const [selectedId, setSelectedId] = useState(idOf(items[defaultIndex]));
  useImperativeHandle(ref, () => ({ getStickerIdSelected: () => selectedId }));

  // An id that is no longer found gives -1, raised to 0, so the first tag takes over. With B
  // selected and only A left, the id becomes A during rendering and the next pass finds it and
  // stops. An empty list gives an empty id.
  const selectedIndex = Math.max(
    items.findIndex(item => idOf(item) === selectedId),
    0,
  );
  // The selected tag has been used up.
  if (idOf(items[selectedIndex]) !== selectedId) setSelectedId(idOf(items[selectedIndex]));
  // Reads the latest index when it runs, so a changed selection alone doesn't cause this jump;
  // only a new list does. The jump isn't animated.
  const showSelected = useEffectEvent(() => carousel.current?.scrollTo(selectedIndex, false));
  useEffect(() => {
    const timer = setTimeout(() => showSelected());
    return () => clearTimeout(timer);
  }, [items]);
  // A new callback from the parent doesn't repeat the report, and an empty id isn't reported.
  const report = useEffectEvent((id: string) => onStickerIdChanged?.(id));
  useEffect(() => {
    if (selectedId) report(selectedId);
  }, [selectedId]);

  const press = (index: number) => {
    // The target is the current position plus a number of steps, not the pressed index itself,
    // because the ring is endless.
    const current = carousel.current?.getCurrentIndex() ?? 0;
    carousel.current?.scrollTo(current + circularCount(current, index, items.length));
    setSelectedId(idOf(items[index]));
  };

  return (
    <View style={[styles.box, props.style]}>
      <Carousel
        ref={carousel}
        isEndless
        hasText
        data={items}
        width={width * 0.6}
        height={HEIGHT}
        startIndex={defaultIndex}
        onIndexChange={index => setSelectedId(idOf(items[index]))}
        onPress={press}
        renderItem={item => <MyPostStickerItem item={item} isSelected={idOf(item) === selectedId} />}
        style={styles.ring}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', overflow: 'hidden' },
  // The neighbours lie outside the page in the middle.
  ring: { overflow: 'visible' },
});
