/*
 * Shows a stored note with its media, text, link image and documents, and offers actions on it.
 * `Detail` follows the message through `useNote`, and `useMessageExtendData` turns it into the
 * parts that `NoteBody` draws. If the message is gone or withheld, a short text replaces the body
 * and both header buttons disappear. Editing opens the note editor with the message itself, while
 * the other actions sit in a sheet behind the menu button.
 */
import EllipsisVertical from 'lucide-react-native/icons/ellipsis-vertical';
import SquarePen from 'lucide-react-native/icons/square-pen';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack, navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { UploadedFile } from '@/core/network/answers/files';
import { BannerCarousel, BannerMode } from '@/core/ui/carousel/BannerCarousel';
import { ErrorImageDefault } from '@/core/ui/images/ErrorImageDefault';
import { MyImage } from '@/core/ui/images/MyImage';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openActionSheet, openModal } from '@/core/ui/modals/modalRegistry';
import { FontSizes, normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { MyTextBold, MyTextSmGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useIsInFront } from '@/core/ui/useIsInFront';
import { getFileKind } from '@/core/utils/files/kinds';
import { getImageUrls } from '@/core/utils/files/mediaRecords';
import { waitHandle } from '@/core/utils/timing';
import { handleOf } from '@/features/chat/data/messages/changeMessage';
import { MessageActionType } from '@/features/messages/constants/messageActionType';
import { useMessageExtendData } from '@/features/messages/hooks/useMessageExtendData';
import { useWithheldLabel } from '@/features/messages/hooks/useWithheldLabel';
import { showAddTaskPopup } from '@/features/planner/components/showAddTaskPopup';
import { DocumentRow } from '../components/DocumentRow';
import { IconsHeader } from '../components/IconsHeader';
import { confirmDeleteNote } from '../data/confirmDeleteNote';
import { useNote } from '../hooks/useNote';

interface DetailParams {
  groupId: string;
  /** The message's number, or its row's id while it isn't sent. */
  messageId: number | string;
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.EXTEND_MESSAGE_DETAIL]: DetailParams;
  }
}

/** The planner opens another sheet, which has to wait until this one is gone. */
const SHEET_CLOSING_TIME = 200;

function MediaCarousel({ media }: { media: readonly UploadedFile[] }) {
  // The previewer gets the tapped position in `media` together with these kinds, so they have to
  // keep the order of `media`.
  const assetTypes = media.map(getFileKind);
  const images = getImageUrls(media.map(({ url }, i) => ({ url, file_type: assetTypes[i] })));
  return (
    <BannerCarousel
      items={media}
      carouselType={BannerMode.DEFAULT}
      autoPlay={false}
      resizeMode="contain"
      onPress={index => navigate(ScreenConstant.MY_PREVIEWER_IMAGE, { images, index, assetTypes })}
    />
  );
}

function NoteBody({ note }: { note: ReturnType<typeof useMessageExtendData> }) {
  // Missing parts are replaced by null through `? :`. With `&&`, an empty string would itself
  // become a child of the `View`, and React Native accepts text only inside text components.
  const { mediaData, fileData, title, content, webContentImg } = note;
  return (
    <ScrollView>
      {mediaData.length > 0 && <MediaCarousel media={mediaData} />}
      <View style={styles.body}>
        {title ? (
          <MyTextBold selectable autolink={false} style={styles.title}>
            {title}
          </MyTextBold>
        ) : null}
        {content ? (
          <MyText selectable url linkStyle={styles.link}>
            {content}
          </MyText>
        ) : null}
        {webContentImg ? (
          <MyImage source={webContentImg} childrenError={<ErrorImageDefault />} containerStyle={styles.linkImage} />
        ) : null}
        {fileData.map(file => (
          <DocumentRow key={file.id ?? file.url} file={file} />
        ))}
      </View>
    </ScrollView>
  );
}

function Detail({ groupId, messageId }: DetailParams) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const isInFront = useIsInFront();
  // Undefined while nothing is known yet, and null once there is no such message. `messageId`
  // stays as the route gave it, even if it is a row's id and the note is sent while the screen is
  // open.
  const stored = useNote(groupId, messageId);
  // The hooks below take undefined for both cases, so the difference between loading and gone has
  // to be read from `stored`.
  const message = stored ?? undefined;
  const label = useWithheldLabel(message);
  // A message that is gone gets its own text, whatever `label` says. Any non-empty value here
  // hides the body, the edit button and the menu.
  const withheld = stored === null ? t('msg_message_unreadable') : label;
  const note = useMessageExtendData(message);
  const { title, content, files, isOwner } = note;

  const actions = [
    {
      id: MessageActionType.PLANNER,
      name: t('title_message_action_planner'),
      run: () => waitHandle(() => showAddTaskPopup(t, { content, title, files }), SHEET_CLOSING_TIME),
    },
    {
      id: MessageActionType.SHARE,
      name: t('title_message_action_share'),
      run: () => openModal(ModalName.SHARE_MESSAGE_SHEET, { groupId, message }),
    },
    {
      id: MessageActionType.DELETE,
      name: t('title_message_action_delete'),
      // Uses the handle of the message as it is now, and falls back to the route's id if none is
      // loaded. The screen closes after the recall only if it is still in front, since `goBack`
      // would otherwise close another one.
      run: () => confirmDeleteNote(groupId, message ? handleOf(message) : messageId, () => isInFront() && goBack()),
    },
  ];
  // The owner of the note gets three entries. Others get two, without the one that deletes,
  // because that recalls the note for everybody.
  const openMenu = () =>
    openActionSheet({
      datas: actions.filter(({ id }) => isOwner || id !== MessageActionType.DELETE),
      // `action` may be undefined, in which case nothing runs.
      onPress: action => void action?.run(),
    });
  // Hands over the message and not just its number, so the editor can fill its form without a
  // lookup.
  const edit = () => navigate(ScreenConstant.CREATE_EXTEND_MESSAGE, { groupId, message, isEdit: true });
  // A note that isn't sent yet has no number, and the editor's save does nothing without one, so
  // the button stays hidden until the number is there.
  const canEdit = isOwner && !withheld && !!message?.message_id;

  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <IconsHeader
        title={t('title_create_extend_message_detail')}
        icons={[
          { Icon: SquarePen, label: t('btn_app_edit'), onPress: edit, isHidden: !canEdit },
          { Icon: EllipsisVertical, label: t('label_media_more'), onPress: openMenu, isHidden: !!withheld },
        ]}
      />
      {withheld ? <MyTextSmGray style={styles.withheld}>{withheld}</MyTextSmGray> : <NoteBody note={note} />}
    </MySafeAreaView>
  );
}

/** One note in full. */
export function MessageExtendDetailScreen() {
  // Names the two params that the screen can't do without, and nothing is drawn if `params` is
  // missing. `Detail` is a component of its own so that its hooks run with both values present.
  const params = useRouteParams(ScreenConstant.EXTEND_MESSAGE_DETAIL, 'groupId', 'messageId');
  return params && <Detail {...params} />;
}

const styles = StyleSheet.create({
  body: { gap: Spacing.sm, padding: Spacing.md },
  title: { fontSize: FontSizes.xl },
  link: { color: '#0E7AFE', textDecorationLine: 'underline' },
  linkImage: { height: normalize(130), borderRadius: RadiusSizes.md, overflow: 'hidden' },
  withheld: { padding: Spacing.xxl, textAlign: 'center' },
});
