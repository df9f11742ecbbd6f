import RotateCw from 'lucide-react-native/icons/rotate-cw';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, RadiusSizes } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import type { ChatMessage } from '@/features/chat/data/members/observePeople';
import { recallMessage } from '@/features/chat/data/messages/changeMessage';
import { FileStore } from '@/features/chat/data/sending/fileStore';
import { submitMessage } from '@/features/chat/data/sending/sendMessage';
import { tellRefusal } from '@/features/chat/data/sending/tellRefusal';

const HEIGHT = normalize(26);
const ICON = normalize(15);
/** None between the two buttons. */
const SLOP = { top: 9, bottom: 9 };

/** A message that didn't get there waits until it is sent again or given up. */
export function FailedButtons({ message }: { message: ChatMessage }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const sendAgain = () => {
    FileStore.tellMissing(message.content.files);
    void submitMessage(message, { onFailure: tellRefusal });
  };
  return (
    <View style={[styles.pill, { backgroundColor: color.interface[0] }]}>
      <MyTouchableOpacity
        aria-label={t('btn_album_uploading_retry')}
        hitSlop={SLOP}
        onPress={sendAgain}
        style={styles.button}
      >
        <RotateCw size={ICON} color={color.text[80]} />
      </MyTouchableOpacity>
      <MyTouchableOpacity
        aria-label={t('btn_app_delete')}
        hitSlop={SLOP}
        // Only its response may have been lost, and then the others have it.
        onPress={() => void recallMessage(message.group_id ?? '', message.id)}
        style={[styles.button, styles.second, { borderColor: color.interface[30] }]}
      >
        <X size={ICON} color={color.accents.primary} />
      </MyTouchableOpacity>
    </View>
  );
}

const styles = StyleSheet.create({
  pill: { flexDirection: 'row', alignSelf: 'flex-end', height: HEIGHT, borderRadius: RadiusSizes.md },
  button: { ...globalStyles.center, width: normalize(30) },
  second: { borderLeftWidth: 1 },
});
