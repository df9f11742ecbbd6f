/*
 * Draws a centred column of picture, title, description and an optional extra element for a place
 * without content. The picture and texts are looked up in emptyTypes by `type`. `icon` and `title`
 * each replace only their own part, so a custom title keeps the description of its type.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyContainerCenter } from '../layout/containers';
import { emptyPictures } from '../pictures/emptyPictures';
import { FontSizes, normalize, Spacing } from '../sizes';
import { MyText } from '../text/MyText';
import { MyTextMedium } from '../text/textVariants';
import { useTheme } from '../theme/ThemeProvider';
import { EmptyScreenType, getDes, getPictureName, getTitle } from './emptyTypes';

interface EmptyScreenProps {
  style?: StyleProp<ViewStyle>;
  /** Overrides the picture of `type`. */
  icon?: ReactNode;
  /** A text or translation key; overrides the title of `type`. */
  title?: string;
  type?: EmptyScreenType;
  /** Rendered below the texts, usually an action. */
  customComponent?: () => ReactNode;
}

/**
 * Both arguments may be left out: without `type`, the name lookup falls back to the default look.
 */
export function getIcon(icon?: ReactNode, type?: EmptyScreenType) {
  // Any falsy node, such as null or an empty string, counts as no icon.
  if (icon) return icon;
  const Picture = emptyPictures[getPictureName(type)];
  return <Picture />;
}

/** Fills a list or screen that has nothing to show. */
export function EmptyScreen(props: EmptyScreenProps) {
  const { icon, type = EmptyScreenType.DEFAULT, customComponent } = props;
  const { color } = useTheme();
  const { t } = useTranslation();
  // Still a key here; `t` translates it below. An empty one drops the title and raises the bottom
  // padding from normalize(40) to normalize(64).
  const title = getTitle(props.title, type);
  return (
    <MyContainerCenter style={[{ paddingVertical: Spacing.xxl }, props.style]}>
      {getIcon(icon, type)}
      <View style={{ padding: Spacing.md }}>
        {title ? (
          <MyTextMedium style={{ textAlign: 'center', color: color.text[80], fontSize: FontSizes.md }}>
            {t(title)}
          </MyTextMedium>
        ) : null}
        <MyText
          style={{
            textAlign: 'center',
            color: color.text[60],
            fontSize: FontSizes.sm,
            paddingTop: Spacing.xxs,
            paddingBottom: normalize(title ? 40 : 64),
          }}
        >
          {t(getDes(type))}
        </MyText>
      </View>
      {customComponent?.()}
    </MyContainerCenter>
  );
}
