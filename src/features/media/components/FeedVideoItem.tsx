/*
 * Shows a pager's page as a thumbnail or as a mounted player, depending on what the visibility
 * sensor reports. Becoming visible mounts the player and starts it, while a change of the screen's
 * focus pauses or resumes it without removing it. Full screen is passed on to the parent and makes
 * the item ignore the sensor until it ends. A playback error puts a notice in the player's place.
 */
import { useIsFocused } from '@react-navigation/core';
import VideoOff from 'lucide-react-native/icons/video-off';
import { useEffect, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useTranslation } from '@/core/i18n/useTranslation';
import { VideoPlayer } from '@/core/platform/video';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyImage } from '@/core/ui/images/MyImage';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSmWhite } from '@/core/ui/text/textVariants';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { useWindowInfo } from '@/core/utils/hooks/useWindowInfo';
import { VisibilitySensor } from './VisibilitySensor';

/** Left free above and below, so that the player's controls aren't under a header or a strip of thumbnails. */
export const FREE_HEIGHT = normalize(180);
const FADE_IN = { duration: 500, easing: Easing.linear };

interface FeedVideoItemProps {
  url: string;
  /** The state to start with. */
  pause?: boolean;
  videoType?: string;
  onShowFullVideo?: (isFullscreen: boolean) => void;
}

function FadingIn({ children }: { children: ReactNode }) {
  const opacity = useSharedValue(0);
  // Runs at mount, so the fade starts from 0 again whenever the page comes back into view with a
  // new player.
  useEffect(() => opacity.set(withTiming(1, FADE_IN)), [opacity]);
  const style = useAnimatedStyle(() => ({ opacity: opacity.get() }), [opacity]);
  return <Animated.View style={style}>{children}</Animated.View>;
}

function Unplayable() {
  const { t } = useTranslation();
  return (
    <View role="alert" aria-live="polite" style={[globalStyles.fill, globalStyles.center, styles.unplayable]}>
      <VideoOff size={normalize(48)} color="white" strokeWidth={1.5} />
      <MyTextSmWhite style={styles.centred}>{t('error_media_video_unplayable')}</MyTextSmWhite>
    </View>
  );
}

/** A video in a pager. It has a player only while its page is shown, and is a thumbnail otherwise. */
export function FeedVideoItem({ url, pause = false, videoType, onShowFullVideo }: FeedVideoItemProps) {
  const { t } = useTranslation();
  const window = useWindowInfo();
  const isFocused = useIsFocused();
  const [isPaused, setIsPaused] = useState(pause);
  const [isVisible, setIsVisible] = useState(false);
  const [isFullscreen, setIsFullscreen] = useState(false);
  const [hasFailed, setHasFailed] = useState(false);
  const [wasFocused, setWasFocused] = useState(isFocused);
  // Adjusts the state during rendering. `wasFocused` has to follow at once, or the condition would
  // stay true and render without end. Losing focus pauses the video; regaining it plays the video
  // if its page is visible, even if it had been paused by hand.
  if (wasFocused !== isFocused) {
    setWasFocused(isFocused);
    setIsPaused(!isFocused || !isVisible);
  }

  // While the screen has focus, the sensor's first report replaces the `pause` that the item
  // started with.
  const handleImageVisibility = (visible: boolean) => {
    // Full screen changes the window's size, and removing the player would end it.
    if (!isFocused || isFullscreen) return;
    setIsPaused(!visible);
    setIsVisible(visible);
    // Leaving the page forgets the error, so coming back mounts a new player that tries again.
    if (!visible) setHasFailed(false);
  };
  const changeFullscreen = (fullscreen: boolean) => {
    setIsFullscreen(fullscreen);
    onShowFullVideo?.(fullscreen);
  };

  // The sensor, the player and the thumbnail share this size, so swapping one for another doesn't
  // move the layout.
  const size = { width: window.width, height: window.height - (isFullscreen ? 0 : FREE_HEIGHT) };
  const player = (
    <FadingIn>
      <VideoPlayer
        {...size}
        aria-label={t('label_media_video')}
        uri={url}
        type={videoType}
        isPaused={isPaused}
        onPausedChange={setIsPaused}
        onFullscreenChange={changeFullscreen}
        onError={() => setHasFailed(true)}
      />
    </FadingIn>
  );
  return (
    <VisibilitySensor onChange={handleImageVisibility} style={size}>
      {isVisible && (hasFailed ? <Unplayable /> : player)}
      {!isVisible && <MyImage source={getThumbnailUrl(url)} resizeMode="contain" containerStyle={size} />}
    </VisibilitySensor>
  );
}

const styles = StyleSheet.create({
  unplayable: { gap: Spacing.md, padding: Spacing.xxl },
  centred: { textAlign: 'center' },
});
