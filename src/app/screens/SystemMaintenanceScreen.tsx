import { useRoute, type RouteProp } from '@react-navigation/native';
import { ScrollView, StyleSheet, View } from 'react-native';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { FontSizes, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { MyTextBold } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { CupPicture, FencePicture, RepairPicture } from '../pictures/MaintenancePictures';
import { useLeaveOnBack } from './useLeaveOnBack';

type Notice = Partial<Record<'title' | 'sub_title' | 'time_title' | 'time', unknown>>;

/** Only texts can be drawn, and a server in trouble may send anything. */
const textOf = (value: unknown) => (typeof value === 'string' || typeof value === 'number' ? String(value) : '');

/** The only screen while the back-end rests; its words are the back-end's own. */
export function SystemMaintenanceScreen() {
  const { color } = useTheme();
  const notice = useRoute<RouteProp<{ notice: { maintenance?: Notice | null } }>>().params?.maintenance;
  const [timeTitle, time] = [textOf(notice?.time_title), textOf(notice?.time)];
  useLeaveOnBack();

  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <ScrollView contentContainerStyle={styles.page}>
        <RepairPicture />
        <MyTextBold role="heading" style={styles.title}>
          {textOf(notice?.title)}
        </MyTextBold>
        <MyText style={styles.text}>{textOf(notice?.sub_title)}</MyText>
        {timeTitle + time !== '' && (
          <View style={[styles.box, { borderColor: color.interface[40] }]}>
            <MyText style={styles.text}>{timeTitle}</MyText>
            <MyTextBold style={styles.text}>{time}</MyTextBold>
          </View>
        )}
        <View style={styles.below}>
          <FencePicture />
          <CupPicture />
        </View>
      </ScrollView>
    </MySafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: Spacing.xsl, gap: Spacing.md },
  title: { fontSize: FontSizes.xl, textAlign: 'center', textTransform: 'uppercase' },
  text: { textAlign: 'center' },
  box: { width: '100%', padding: Spacing.md, borderWidth: 1, borderRadius: 8, gap: Spacing.xxs },
  below: { flexDirection: 'row', alignItems: 'flex-end', gap: Spacing.xsl, marginTop: Spacing.md },
});
