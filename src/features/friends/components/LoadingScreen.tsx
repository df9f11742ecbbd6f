/*
 * Centres a picture, an optional title, a description and a small spinner for the time that data
 * is on its way; it only draws, and the caller decides when to show and remove it.
 */
import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyContainerCenter } from '@/core/ui/layout/containers';
import { Spinner } from '@/core/ui/modals/Spinner';
import { emptyPictures } from '@/core/ui/pictures/emptyPictures';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMedium, MyTextSmGray } from '@/core/ui/text/textVariants';
import { LoadingScreenType } from '../constants/loadingScreenType';

interface LoadingScreenProps {
  style?: StyleProp<ViewStyle>;
  /** In place of the usual picture. */
  icon?: ReactNode;
  /**
   * A key, not finished text: it is translated here.
   */
  title?: TextKey;
  /**
   * Chooses the description only; picture and title are set separately.
   */
  type?: LoadingScreenType;
}

/**
 * `as const` keeps the values as exact keys instead of plain strings. A new loading type needs its
 * description here.
 */
const DESCRIPTIONS = {
  [LoadingScreenType.DEFAULT]: 'title_app_empty',
  [LoadingScreenType.CONTACT]: 'title_contacts_loading_data',
} as const;

/** Says what is being loaded, where that can take a while. */
export function LoadingScreen({ style, icon, title, type = LoadingScreenType.DEFAULT }: LoadingScreenProps) {
  const { t } = useTranslation();
  // The caller's style comes last and so wins over the gap and padding. The spinner's lower margin
  // is 40 with a title and 64 without one, which makes up for the missing line.
  return (
    <MyContainerCenter style={[{ gap: Spacing.sm, padding: Spacing.md }, style]}>
      {icon ?? <emptyPictures.loyalCustomers />}
      {title && <MyTextMedium>{t(title)}</MyTextMedium>}
      <MyTextSmGray style={{ textAlign: 'center' }}>{t(DESCRIPTIONS[type])}</MyTextSmGray>
      <Spinner size="small" style={{ marginBottom: normalize(title ? 40 : 64) }} />
    </MyContainerCenter>
  );
}
