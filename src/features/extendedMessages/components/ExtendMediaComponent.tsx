import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { AssetType } from '@/core/ui/media/assetType';
import { MyImagesSelector } from '@/core/ui/media/MyImagesSelector';
import { Spacing } from '@/core/ui/sizes';
import type { FileSelectedModel } from '@/features/media/functions/selectedFile';

const MAX_MEDIA = 10;
const MARGINS: ViewStyle = { marginHorizontal: Spacing.md, marginTop: Spacing.smd };

interface ExtendMediaProps {
  values?: readonly FileSelectedModel[];
  onchange: (list: FileSelectedModel[]) => void;
  /** If false, taps open neither the picker nor the preview. */
  canAction?: boolean;
  assetType?: AssetType;
  style?: StyleProp<ViewStyle>;
}

/** The photos and videos of a note or a planner item. It has the margins of a form's text field. */
export function ExtendMediaComponent(props: ExtendMediaProps) {
  const { values, onchange, canAction = true, assetType = AssetType.Photos } = props;
  const { t } = useTranslation();
  return (
    <MyImagesSelector
      label={t('title_extend_message_add_media')}
      items={values}
      maxCount={MAX_MEDIA}
      canCrop={false}
      canAction={canAction}
      assetType={assetType}
      onDataChanged={list => onchange([...list])}
      style={[MARGINS, props.style]}
    />
  );
}
