/*
 * Shows the app's picture components side by side, with sources that work and sources that do not.
 * The samples are constants built at load, and the section only lays them out, without state or
 * handlers. Avatars and images get a generated picture, an empty source or a missing file name.
 * The drawings are SVG texts, encoded into data URIs so that no server is needed.
 */
import { View } from 'react-native';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { EmptyScreenType } from '@/core/ui/empty/emptyTypes';
import { ErrorImageDefault } from '@/core/ui/images/ErrorImageDefault';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { MyImage } from '@/core/ui/images/MyImage';
import { MySvgUri } from '@/core/ui/images/MySvgUri';
import { MyBorderView, MyRow } from '@/core/ui/layout/containers';
import { emptyPictures } from '@/core/ui/pictures/emptyPictures';
import { SuccessPicture, WarningPicture } from '@/core/ui/pictures/signs';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { getUserAvatar } from '@/features/friends/components/getUserAvatar';
import { ActionFromType } from '@/features/shops/ordering/constants/orderRequests';
import { Example } from './Example';
import { samplePicture } from './samplePicture';

/**
 * One generated picture shared by the avatars and the images, so differences between them come
 * from their props.
 */
const PICTURE = samplePicture('#CEEBFE');

/**
 * Drawn in units of a 3 by 2 box: the rectangle fills it, and the circle sits at its centre (1.5,
 * 1) with a diameter of 1, half the height.
 */
const FLAG = '<rect width="3" height="2" fill="#00A379"/><circle cx="1.5" cy="1" r=".5" fill="#FFE68C"/>';
/**
 * The view box must match the units of the inner shapes. Its 3:2 shape is also that of the 48 by
 * 32 frame, so the flag fills the frame without being stretched.
 */
const drawn = (inner: string) => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 3 2">${inner}</svg>`;
/**
 * Names serve as key, caption and test ID, so they must stay unique. The second drawing would set
 * the page title to "ran", either by its script or by the error handler of an image that cannot
 * load. The third breaks off inside an attribute, and the fourth is markup without an svg element.
 * The texts are encoded where they are used, because a raw "#" in a colour would begin the
 * fragment of the URI and cut the drawing short.
 */
const drawings = {
  Sound: drawn(FLAG),
  'With a script': drawn(
    `${FLAG}<script>top.document.title = 'ran'</script><image href="x" onerror="top.document.title = 'ran'"/>`,
  ),
  Broken: '<svg xmlns="http://www.w3.org/2000/svg"><path d="M0 0',
  'No drawing': '<html>Not found</html>',
};

/**
 * Used both as the style of the bordered frame and as the size props of the drawing. The frame
 * uses content-box, so its border lies outside this size and does not cover the drawing's edge.
 */
const flag = { width: normalize(48), height: normalize(32) };
const tile = { width: normalize(100), height: normalize(76) };

/**
 * Where two sources fail, one is empty and the other names a missing file, so both ways of having
 * no picture can be compared.
 */
export const PictureSection = () => (
  <>
    <Example name="Avatars">
      <MyRow style={{ paddingHorizontal: Spacing.md, gap: Spacing.sm, alignItems: 'center' }}>
        <MyAvatar source={PICTURE} size={normalize(56)} />
        <MyAvatar source={PICTURE} size={normalize(56)} rounded />
        <MyAvatar />
        <MyAvatar rounded />
        <MyAvatar source="AB" isShowCode fillColor="#8653F5" />
        <MyAvatar source="missing.png" />
      </MyRow>
    </Example>
    <Example name="Customers at a shop’s till and tablet">
      <MyRow style={{ paddingHorizontal: Spacing.md, gap: Spacing.sm, alignItems: 'center' }}>
        {[ActionFromType.POS, ActionFromType.TABLET].map(action_from => (
          <MyRow key={action_from} style={{ gap: Spacing.sm, alignItems: 'center' }}>
            <MyAvatar source={getUserAvatar({ action_from })} size={normalize(56)} />
            <MyAvatar source={getUserAvatar({ action_from })} rounded />
            <MyAvatar source={getUserAvatar({ action_from })} size={normalize(24)} />
          </MyRow>
        ))}
      </MyRow>
    </Example>
    <Example name="Pictures">
      <MyRow style={{ paddingHorizontal: Spacing.md, gap: Spacing.sm }}>
        <MyImage source={PICTURE} containerStyle={tile} />
        <MyImage source="" childrenError={<ErrorImageDefault />} containerStyle={tile} />
        <MyImage source="missing.png" childrenError={<ErrorImageDefault />} containerStyle={tile} />
      </MyRow>
    </Example>
    <Example name="Drawings from a server">
      <MyRow style={{ paddingHorizontal: Spacing.md, justifyContent: 'space-between' }}>
        {Object.entries(drawings).map(([name, text]) => (
          <View key={name} testID={name} style={{ alignItems: 'center', gap: Spacing.xxs }}>
            <MyBorderView style={[flag, { borderWidth: 1, overflow: 'hidden', boxSizing: 'content-box' }]}>
              <MySvgUri uri={`data:image/svg+xml,${encodeURIComponent(text)}`} {...flag} />
            </MyBorderView>
            <MyTextXs>{name}</MyTextXs>
          </View>
        ))}
      </MyRow>
    </Example>
    <Example name="Signs">
      <MyRow style={{ paddingHorizontal: Spacing.md, gap: Spacing.sm }}>
        <SuccessPicture />
        <WarningPicture />
      </MyRow>
    </Example>
    <Example name="Empty screen">
      <EmptyScreen type={EmptyScreenType.FOLDER_MYSELF} />
    </Example>
    <Example name="Empty pictures">
      <MyRow style={{ flexWrap: 'wrap', justifyContent: 'center' }}>
        {Object.entries(emptyPictures).map(([name, Picture]) => (
          <View key={name} style={{ alignItems: 'center' }}>
            <Picture />
            <MyTextXs>{name}</MyTextXs>
          </View>
        ))}
      </MyRow>
    </Example>
  </>
);
