import CircleX from 'lucide-react-native/icons/circle-x';
import PartyPopper from 'lucide-react-native/icons/party-popper';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { MapEvent } from '@/core/network/answers/map';
import { saveNotShowAgainDate } from '@/core/storage/settings';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyCheckbox } from '@/core/ui/controls/MyCheckbox';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyDivider } from '@/core/ui/layout/dividers';
import { ModalFrame } from '@/core/ui/modals/ModalFrame';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { ButtonSize, FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatDateMMDDYYYY, getNightBetween } from '@/core/utils/dates';
import { removeStringAllKey } from '@/core/utils/text';

interface MapEventListModalProps {
  visible?: boolean;
  mapEventList?: readonly MapEvent[];
}

declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    [ModalName.MAP_EVENT_LIST_MODAL]: MapEventListModalProps;
  }
}

export function MapEventItem({ event }: { event: MapEvent }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { from_date, to_date } = event;
  const days = t('title_map_event_list_modal_day_amount').format(getNightBetween(from_date, to_date));
  // Opening a screen closes the modal.
  const open = () => navigate(ScreenConstant.MAP_EVENT_DETAIL_SCREEN, { eventId: event.id });
  return (
    <MyTouchableOpacity onPress={open} style={styles.row}>
      <View style={globalStyles.fill}>
        <MyTextBold autolink={false} numberOfLines={2} style={[styles.name, { color: color.primary }]}>
          {event.name}
        </MyTextBold>
        <MyTextXs>{`${formatDateMMDDYYYY(from_date)} ~ ${formatDateMMDDYYYY(to_date)} ${days}`}</MyTextXs>
      </View>
      <MyPrimaryButton
        title={t('btn_map_event_list_modal_view_detail')}
        heightType={ButtonSize.xs}
        styleButton={styles.button}
        onPress={open}
      />
    </MyTouchableOpacity>
  );
}

export function MapEventFooter() {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <>
      <MyDivider />
      <View style={styles.row}>
        <View style={globalStyles.fill}>
          <MyTextBold>{t('title_map_event_list_modal_can_join')}</MyTextBold>
          <MyTextXs>{t('title_map_event_list_modal_can_join_description')}</MyTextXs>
        </View>
        <PartyPopper size={normalize(64)} strokeWidth={1.2} color={color.primary} />
      </View>
    </>
  );
}

/** What is going on on the map. Somebody who ticks the box isn't told again today. */
export function MapEventListModal({ visible, mapEventList }: MapEventListModalProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const [isSilenced, setIsSilenced] = useState(false);

  function close() {
    closeModal(ModalName.MAP_EVENT_LIST_MODAL);
    if (isSilenced) saveNotShowAgainDate();
  }

  const title = t('title_map_event_list_modal_header');
  return (
    <ModalFrame visible={visible} onClose={close} label={removeStringAllKey(title, ['</?b>'])}>
      <View style={styles.ground}>
        <View style={[styles.card, { backgroundColor: color.background.primary }]}>
          <View style={[styles.header, { backgroundColor: color.primary }]}>
            <MyTextBold markup={title} colorHighlight="white" style={styles.title} />
          </View>
          <ScrollView style={styles.list}>
            {mapEventList?.map((event, index) => (
              <View key={event.id}>
                {index > 0 && <MyDivider />}
                <MapEventItem event={event} />
              </View>
            ))}
            {!mapEventList?.length && <EmptyScreen />}
            <MapEventFooter />
          </ScrollView>
          <MyDivider />
          <MyCheckbox
            isChecked={isSilenced}
            onClick={setIsSilenced}
            leftText={t('title_map_event_list_modal_not_show_again_in_today')}
            style={styles.box}
          />
        </View>
        <MyIconButton
          aria-label={t('btn_qr_code_popup_close')}
          icon={<CircleX size={normalize(36)} color="white" />}
          onPress={close}
          style={styles.close}
        />
      </View>
    </ModalFrame>
  );
}

const styles = StyleSheet.create({
  ground: { flex: 1, justifyContent: 'center', padding: normalize(16), backgroundColor: 'rgba(0,0,0,0.5)' },
  card: { borderRadius: normalize(8), overflow: 'hidden' },
  header: { padding: Spacing.md },
  title: { color: 'white', fontSize: FontSizes.xl, textAlign: 'center' },
  // A browser gives the focus to a list that scrolls, and would frame it.
  list: { maxHeight: normalize(300), outlineWidth: 0 },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, padding: Spacing.md },
  name: { textDecorationLine: 'underline' },
  button: { paddingHorizontal: Spacing.sm },
  box: { marginHorizontal: normalize(16), marginVertical: Spacing.sm },
  close: { alignSelf: 'center', marginTop: Spacing.md },
});
