import type Save from 'lucide-react-native/icons/save';
import type { ReactNode } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MyHeaderButtonSave } from '@/core/ui/headers/MyHeaderButtonSave';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

interface SaveScreenProps {
  title: string;
  onSave: () => unknown;
  /** The header button's icon, and its label for screen readers. They default to "save". */
  icon?: typeof Save;
  label?: string;
  hideLine?: boolean;
  children: ReactNode;
}

/** The frame of a form whose header has a button that submits it. */
export function SaveScreen({ title, onSave, icon, label, hideLine, children }: SaveScreenProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader
        title={title}
        needShortenTitle={false}
        hideLine={hideLine}
        rightLabel={label ?? t('btn_app_save')}
        rightCustomComponent={<MyHeaderButtonSave icon={icon} />}
        onRightPress={() => void onSave()}
      />
      {children}
    </MySafeAreaView>
  );
}
