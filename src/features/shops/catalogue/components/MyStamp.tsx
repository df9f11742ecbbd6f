import { View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { InActiveContainer } from '@/core/ui/layout/containers';
import { RadiusSizes } from '@/core/ui/sizes';
import { getIsInActiveStamp } from '../functions/stamps';
import { StampChildren, type StampCardProps } from './StampChildren';

/** The card as it is shown now. Cards of other looks would be chosen here. */
export const getStampComponent = (props: StampCardProps) => <StampChildren {...props} />;

interface MyStampProps extends StampCardProps {
  /** Greys the card out and takes no touches. */
  isShowMask?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A stamp card that always has a description. */
export function MyStamp({ style, stamp, isShowMask = false, ...props }: MyStampProps) {
  const { t } = useTranslation();
  const described = { ...stamp, description: stamp?.description || t('title_business_stamp_description') };
  return (
    <View pointerEvents={isShowMask ? 'none' : 'auto'} style={style}>
      {getStampComponent({ ...props, stamp: described })}
      {isShowMask && getIsInActiveStamp(stamp) && <InActiveContainer borderRadius={RadiusSizes.md} />}
    </View>
  );
}
