import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { LinkPreview } from '@/core/network/answers/messages';
import { MyPressable } from '@/core/ui/buttons/touchables';
import { MyLabel } from '@/core/ui/inputs/MyRequiredText';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { Platform } from '@/core/utils/platformInfo';
import { isUrl } from '@/core/utils/values';
import { LinkPreviewComponent } from '@/features/messages/components/LinkPreviewComponent';

interface LongTextProps {
  label: string;
  value: string;
  /** The card of the text's first link. */
  link?: unknown;
  isViewing: boolean;
  isDisable: boolean;
  /** Puts the cursor into the field when it appears. */
  autoFocus: boolean;
  /** The person wants to change the text. */
  onEdit: () => void;
  onTextChanged: (text: string) => void;
}

const LONGEST = 5000;

/** The item's long text: to read, with its links, or to write. */
export function LongTextField(props: LongTextProps) {
  const { label, value, link, onEdit } = props;
  const { color } = useTheme();
  const { t } = useTranslation();
  if (!props.isViewing || !value) {
    return (
      <TextInputView
        label={label}
        value={value}
        onTextChanged={props.onTextChanged}
        onFocus={onEdit}
        placeholder={t('hint_create_vererizi_add_task_input')}
        maxLength={LONGEST}
        isShowCount
        multiline
        ignoreMultilineHeight
        enableScaleFont
        autoFocus={props.autoFocus}
        isDisable={props.isDisable}
        isShowClearAll={false}
        textInputStyle={styles.field}
      />
    );
  }
  return (
    <View style={styles.frame}>
      <MyLabel>{label}</MyLabel>
      {/* Only a shortcut: links in the text must stay buttons of their own. */}
      <MyPressable
        role={undefined}
        focusable={false}
        onPress={onEdit}
        style={[styles.text, { borderColor: color.interface[30] }]}
      >
        <MyTextSm url={isUrl(value)} stripPrefix={false} enableScaleFont>
          {value}
        </MyTextSm>
      </MyPressable>
      {!!link && (
        <View style={styles.link}>
          <LinkPreviewComponent linkPreview={link as Partial<LinkPreview>} />
        </View>
      )}
    </View>
  );
}

/** On a phone a multiline field grows with its text by default. */
const growing = Platform.isNative ? undefined : { fieldSizing: 'content' };

const styles = StyleSheet.create({
  field: { minHeight: normalize(88), maxHeight: normalize(240), ...growing },
  frame: { marginHorizontal: Spacing.md, marginTop: Spacing.smd },
  link: { marginTop: Spacing.xs },
  text: {
    minHeight: normalize(88),
    padding: Spacing.xsm,
    borderWidth: 1,
    borderRadius: RadiusSizes.xs,
  },
});
