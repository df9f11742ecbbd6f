/*
 * Small layout pieces for the open chat forms, plus the props type that ties a field component to
 * the checked form of `OpenChatValues`. They hold no state: `SwitchRow` reports a toggle to its
 * caller, which passes the new `isOn` back down.
 */
import { StyleSheet, View } from 'react-native';
import { MySwitchView } from '@/core/ui/controls/MySwitchView';
import { Divider } from '@/core/ui/forms/formKit';
import type { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextXsGray } from '@/core/ui/text/textVariants';
import type { OpenChatValues } from '../functions/openChatForm';

export interface FormProps {
  form: ReturnType<typeof useCheckedForm<OpenChatValues>>;
}

export const SectionTitle = ({ title }: { title: string }) => (
  <>
    <Divider style={styles.divider} />
    <MyTextBold role="heading" numberOfLines={1} style={styles.title}>
      {title}
    </MyTextBold>
  </>
);

export const Note = ({ text }: { text: string }) => <MyTextXsGray style={styles.note}>{text}</MyTextXsGray>;

interface SwitchRowProps {
  label: string;
  note?: string;
  isOn: boolean;
  onToggle: (isOn: boolean) => void;
}

/**
 * `note` is taken out before the spread, so `MySwitchView` gets just the label, the state and the
 * handler. A missing or empty note renders nothing, so it leaves no gap under the switch.
 */
export const SwitchRow = ({ note, ...props }: SwitchRowProps) => (
  <View style={styles.switch}>
    <MySwitchView {...props} />
    {note ? <Note text={note} /> : null}
  </View>
);

const styles = StyleSheet.create({
  divider: { marginTop: Spacing.xl },
  title: { marginTop: Spacing.md, marginHorizontal: Spacing.md },
  note: { marginTop: Spacing.xxs, marginHorizontal: Spacing.md },
  switch: { marginTop: Spacing.lg },
});
