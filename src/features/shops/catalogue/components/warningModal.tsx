/*
 * Opens an action sheet whose header explains why something can't be deleted and whose rows are
 * the reasons. The caller supplies the texts and may supply its own rows; pressing the kiosk
 * reason leads to the tab of the given business.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { View } from 'react-native';
import i18n from '@/core/i18n/i18n';
import { navigateBusinessTab } from '@/core/navigation/navigation';
import { MyModalHeader } from '@/core/ui/headers/MyHeader';
import { openActionSheet } from '@/core/ui/modals/modalRegistry';
import type { SheetEntry } from '@/core/ui/modals/sheetSelection';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { WarningReason } from '../constants/products';

function Warning({ title, text }: { title: string; text: string }) {
  const { color } = useTheme();
  return (
    <>
      <MyModalHeader title={title} needShortenTitle={false} hideRightComponent />
      <View
        style={{
          paddingHorizontal: Spacing.md,
          paddingVertical: Spacing.sm,
          backgroundColor: color.accents.primaryLight,
        }}
      >
        <MyTextSm>{text}</MyTextSm>
      </View>
    </>
  );
}

/**
 * A function, not a constant, because the default argument calls it at each opening: the name is
 * then translated into the language in use at that time.
 */
const getReasons = (): SheetEntry[] => [
  {
    id: WarningReason.ACTIVE_KIOSK,
    name: i18n.t('title_delete_business_warning_active_kiosk'),
    rightIcon: <ChevronRight size={normalize(20)} color="#858585" />,
  },
];

/** Tells what keeps something from being deleted, and leads there. */
export const warningModal = (
  businessId: string,
  title: string,
  text: string,
  buttonName: string,
  reasons: readonly SheetEntry[] = getReasons(),
) =>
  openActionSheet({
    datas: reasons,
    buttonName,
    headerView: <Warning title={title} text={text} />,
    // The sheet can report no reason, hence the `?.`. Rows from a caller with another id do
    // nothing here.
    onPress: reason => reason?.id === WarningReason.ACTIVE_KIOSK && navigateBusinessTab(businessId),
  });
