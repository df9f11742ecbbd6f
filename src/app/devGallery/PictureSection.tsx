import { View } from 'react-native';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { EmptyScreenType } from '@/core/ui/empty/emptyTypes';
import { ErrorImageDefault } from '@/core/ui/images/ErrorImageDefault';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { MyImage } from '@/core/ui/images/MyImage';
import { MyRow } from '@/core/ui/layout/containers';
import { emptyPictures } from '@/core/ui/pictures/emptyPictures';
import { SuccessPicture, WarningPicture } from '@/core/ui/pictures/signs';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { Example } from './Example';

/** A small picture that needs no server. */
const PICTURE = `data:image/svg+xml;charset=utf-8,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" width="120" height="90"><rect width="120" height="90" fill="#CEEBFE"/><circle cx="84" cy="28" r="12" fill="#FAD200"/><path d="M0 90l42-46 30 30 18-16 30 32z" fill="#00A379"/></svg>',
)}`;

const tile = { width: normalize(100), height: normalize(76) };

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
    <Example name="Pictures">
      <MyRow style={{ paddingHorizontal: Spacing.md, gap: Spacing.sm }}>
        <MyImage source={PICTURE} containerStyle={tile} />
        <MyImage source="" childrenError={<ErrorImageDefault />} containerStyle={tile} />
        <MyImage source="missing.png" childrenError={<ErrorImageDefault />} containerStyle={tile} />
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
