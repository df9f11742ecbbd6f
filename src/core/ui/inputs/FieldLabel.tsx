import Info from 'lucide-react-native/icons/info';
import Trash2 from 'lucide-react-native/icons/trash-2';
import type { ReactNode } from 'react';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { showAlertDialog } from '@/core/utils/feedback';
import { MyIconButton } from '../buttons/smallButtons';
import { MyTouchableOpacity } from '../buttons/touchables';
import { MyRow } from '../layout/containers';
import { FontSizes, normalize, Spacing } from '../sizes';
import { MyText } from '../text/MyText';
import { useTheme } from '../theme/ThemeProvider';
import { MyLabel } from './MyRequiredText';

export interface FieldLabelProps {
  label?: string;
  isRequired?: boolean;
  labelStyle?: StyleProp<TextStyle>;
  /** Content of a dialog that explains the field. */
  warningComponent?: ReactNode;
  isShowCount?: boolean;
  countStyle?: StyleProp<ViewStyle>;
  isShowDelete?: boolean;
  onDelete?: () => void;
  maxLength?: number;
  enableScaleFont?: boolean;
  /** Characters typed so far. */
  length: number;
}

/** The line above a field: its label, the explanation, the count of characters, the button that removes the field. */
export function FieldLabel(props: FieldLabelProps) {
  const { label, isRequired, warningComponent, isShowCount, isShowDelete } = props;
  const { color } = useTheme();
  const { t } = useTranslation();
  if (!label && !warningComponent && !isShowCount && !isShowDelete) return null;
  const Holder = warningComponent ? MyTouchableOpacity : MyRow;
  return (
    <MyRow>
      <Holder
        {...(warningComponent ? { onPress: () => showAlertDialog({ renderContent: warningComponent }) } : undefined)}
        style={{ flex: 1, flexDirection: 'row' }}
      >
        {label || isRequired ? (
          <MyLabel
            numberOfLines={1}
            isRequired={isRequired}
            enableScaleFont={props.enableScaleFont}
            style={[{ flexShrink: 1, overflow: 'hidden', marginEnd: Spacing.xxs }, props.labelStyle]}
          >
            {label}
          </MyLabel>
        ) : null}
        {warningComponent && (
          <Info size={normalize(16)} color={color.accents.secondaryTertiary} aria-label={t('label_app_explanation')} />
        )}
      </Holder>
      <MyRow style={[{ alignItems: 'center', alignSelf: 'flex-start', gap: Spacing.xxs }, props.countStyle]}>
        {isShowCount && (
          <MyText
            enableScaleFont
            style={{ fontSize: FontSizes.xs, color: color.text[60], marginStart: Spacing.xxs }}
          >{`${props.length}/${props.maxLength}`}</MyText>
        )}
        {isShowDelete && (
          <MyIconButton
            aria-label={t('btn_app_delete')}
            icon={<Trash2 size={normalize(16)} color={color.interface[60]} />}
            onPress={props.onDelete}
          />
        )}
      </MyRow>
    </MyRow>
  );
}
