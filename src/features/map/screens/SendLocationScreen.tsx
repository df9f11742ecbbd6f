import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import LocateFixed from 'lucide-react-native/icons/locate-fixed';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { Position } from '@/core/platform/position/types';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { FailedRequest } from '@/core/ui/lists/FailedRequest';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { Spinner } from '@/core/ui/modals/Spinner';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextSmGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getExactLocationWithPermission } from '@/core/utils/actions/location';
import { showError } from '@/core/utils/feedback';
import { globalVariable } from '@/core/utils/globalVariable';
import { useDidMount } from '@/core/utils/hooks/useDidMount';
import type { DraftGroup } from '@/features/chat/hooks/useGroup';
import { STREET_ZOOM } from '@/features/mapView/components/MapPreview';
import { MapView } from '@/features/mapView/components/MapView';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.SEND_LOCATION_SCREEN]: { group?: DraftGroup; submitLocation: (location: Position) => void };
  }
}

/** Read once: moving afterwards doesn't change what is sent. */
function usePositionToSend() {
  const [reading, setReading] = useState<{ position?: Position }>();
  const read = () =>
    getExactLocationWithPermission()
      .catch((error: Error) => void showError(error.message))
      .then(position => setReading({ position }));
  useDidMount(() => void read());
  return {
    position: reading?.position,
    isReading: !reading,
    readPosition() {
      setReading(undefined);
      return read();
    },
  };
}

/** Shows where the person is, and sends that into a chat. */
export function SendLocationScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const params = useRouteParams(ScreenConstant.SEND_LOCATION_SCREEN, 'submitLocation');
  const { position, isReading, readPosition } = usePositionToSend();
  const { top, bottom } = globalVariable.insets;

  const confirm = (location: Position) =>
    openModal(ModalName.SEND_LOCATION_MODAL, {
      group: params?.group,
      onPressShare() {
        goBack();
        params?.submitLocation(location);
      },
    });

  return (
    <View style={globalStyles.fill}>
      {position ? (
        <MapView initialCamera={{ ...position, zoom: STREET_ZOOM }} showsUser followsUser style={globalStyles.fill} />
      ) : (
        <View style={[globalStyles.fill, { backgroundColor: color.background.primary }]}>
          {!isReading && <FailedRequest message={t('error_permission_location')} onRetry={() => void readPosition()} />}
        </View>
      )}
      {isReading && (
        <View style={styles.waiting}>
          <Spinner />
        </View>
      )}
      <MyTouchableOpacity
        aria-label={t('label_app_back')}
        onPress={goBack}
        style={[styles.circle, styles.back, { top: top + Spacing.xs, backgroundColor: color.background.primary }]}
      >
        <ChevronLeft size={normalize(24)} color={color.text[80]} />
      </MyTouchableOpacity>
      {position && (
        <View style={[styles.card, { paddingBottom: bottom, backgroundColor: color.background.primary }]}>
          <MyTouchableOpacity onPress={() => confirm(position)} style={styles.row}>
            <View style={[styles.circle, { backgroundColor: color.primary }]}>
              <LocateFixed size={normalize(22)} color={color.primaryContrast} />
            </View>
            <View style={globalStyles.fill}>
              <MyTextBold>{t('title_your_share_location')}</MyTextBold>
              <MyTextSmGray>{t('title_exactly_location')}</MyTextSmGray>
            </View>
          </MyTouchableOpacity>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  waiting: { ...globalStyles.absoluteFill, ...globalStyles.center, pointerEvents: 'none' },
  circle: { width: normalize(40), height: normalize(40), borderRadius: normalize(20), ...globalStyles.center },
  back: { position: 'absolute', left: Spacing.md, ...globalStyles.shadow },
  card: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    borderTopLeftRadius: Spacing.xl,
    borderTopRightRadius: Spacing.xl,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, padding: Spacing.xl },
});
