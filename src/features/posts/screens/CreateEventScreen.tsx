/*
 * Lets the user write a new post for one or several groups, or edit a stored one. The route's
 * parameters decide: with an `eventId` the post is first read from the database, or fetched if it
 * is not stored, and only then is the form mounted. `PostEditor` keeps all values in one checked
 * form, which the inputs below it change field by field. Saving adds link previews to the text
 * blocks and then chooses between editing, creating, and creating in several groups.
 */
import ListTree from 'lucide-react-native/icons/list-tree';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { useEffect, useEffectEvent, useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { endForm } from '@/core/navigation/formPages';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { localAddress, type UploadFile } from '@/core/network/upload/vocabulary';
import type { EventModel } from '@/core/storage/tables/posts';
import { MySaveBottomButton } from '@/core/ui/buttons/bottomButtons';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { MyCheckbox } from '@/core/ui/controls/MyCheckbox';
import { FieldError } from '@/core/ui/forms/FieldError';
import { CheckBoxContainer, TitleInfo } from '@/core/ui/forms/formKit';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { MyHeaderButtonSave } from '@/core/ui/headers/MyHeaderButtonSave';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { MyKeyboardAvoidingView } from '@/core/ui/layout/formBodies';
import { NotLoaded } from '@/core/ui/lists/NotLoaded';
import { normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { onViewFileAttach } from '@/core/utils/actions/viewFiles';
import { useShadowValue } from '@/core/utils/hooks/useShadowValue';
import { fetchLinksData } from '@/core/utils/linkPreview';
import { navigateToEventList } from '@/features/chat/data/opening/openChat';
import { useAdmin } from '@/features/chat/hooks/useMembers';
import { CreatePostContentComponent } from '../components/CreatePostContentComponent';
import { HeaderedPage } from '../components/HeaderedPage';
import { HorizontalUploadFileComponent } from '../components/HorizontalUploadFileComponent';
import { PostCategory } from '../components/PostCategory';
import { fetchDraft } from '../data/fetchPosts';
import { pickDocuments } from '../data/pickDocuments';
import {
  draftOf,
  EMPTY_DRAFT,
  newDraft,
  postRules,
  startOf,
  withoutEmptyEnd,
  type DraftBlock,
  type SharedContent,
} from '../functions/postForm';
import { useEvent } from '../hooks/useEvent';
import { useCreateEvent, useDeleteEvent, useUpdateEvent } from '../hooks/useEventOperations';

/**
 * An `eventId` takes precedence over the rest: the content to share and `groupIds` are then not
 * passed on to the editor.
 */
interface CreateEventParams extends SharedContent {
  groupId?: string;
  /** The post to edit. */
  eventId?: string;
  /** The post goes to each of these groups. */
  groupIds?: readonly string[];
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.CREATE_EVENT_SCREEN]: CreateEventParams;
  }
}

const ICON = normalize(24);

/**
 * Looks up the link in a block's text. Without a `url` in the answer the block is returned as it
 * was; otherwise a copy carries the preview, so the form's own value is not changed.
 */
async function withLinkPreview(block: DraftBlock): Promise<DraftBlock> {
  const preview = await fetchLinksData(block.content);
  return preview.url ? { ...block, webContent: preview } : block;
}

function viewDocument(file: UploadFile) {
  // `||` skips an empty name as well as a missing one. The file is passed both as the one to open
  // and as the whole list, so the viewer gets no neighbours.
  const attachment = { uri: localAddress(file), url: file.url ?? undefined, name: file.name || file.origin_name || '' };
  void onViewFileAttach(attachment, [attachment]);
}

/** Writes a new post, or edits one. */
function PostEditor({ post, groupId, groupIds, ...shared }: CreateEventParams & { post?: EventModel }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { isAdmin, isOwner } = useAdmin(groupId);
  // An array in a template is joined with commas, so the groups 'a' and 'b' begin with `a,b_`,
  // followed by what `startOf` makes of the shared content. Different starts therefore get forms
  // of their own.
  const begun = `${groupIds ?? groupId}_${startOf(shared)}`;
  // An edited post is named by its id alone: 'p1' gives `POST_p1`, whichever group it was opened
  // from.
  const keptAs = `POST_${post?.id ?? begun}`;
  const form = useCheckedForm(
    EMPTY_DRAFT,
    postRules,
    post
      ? { record: draftOf(post), fetchNewest: () => fetchDraft(post.id), keptAs }
      : { start: newDraft(groupId, shared), keptAs, formerly: `POST_${groupId}` },
  );
  const { createEvent, createMultipleGroupEvent } = useCreateEvent();
  const { updateEvent } = useUpdateEvent();
  const { deleteEvent } = useDeleteEvent();
  // `id` is the empty string for a new post. The delete button, the title and the choice of
  // request all depend on that.
  const { id, is_pinned, category_id, content_list, images, attachment_files } = form.values;
  // Picking documents takes time, and files may be added or removed meanwhile. The picker
  // therefore gets a function that reads the current list when called, not the list from the
  // render in which it was opened.
  const latestFiles = useShadowValue(attachment_files);
  const setFiles = form.change('attachment_files');

  const save = () =>
    void form.submit(async values => {
      // Trailing empty blocks are dropped first, so no preview is looked up for them. The lookups
      // run side by side, and `Promise.all` keeps the blocks in order.
      const blocks = await Promise.all(withoutEmptyEnd(values.content_list).map(withLinkPreview));
      const draft = { ...values, content_list: blocks };
      if (id) return updateEvent(draft);
      // An empty `groupIds` counts as none given, and the post then goes to the draft's single
      // group.
      if (!groupIds?.length) return createEvent(draft, keptAs);
      // Only an empty result list counts as saved. One returned entry is enough for the form to be
      // told that the save did not succeed.
      return (await createMultipleGroupEvent(draft, groupIds, keptAs)).length === 0;
    });
  const remove = async () => {
    // Without a group, or when the deletion did not succeed, the form stays open with its values.
    if (!groupId || !(await deleteEvent({ id, groupId }))) return;
    // The form is ended under the name it was opened with, before leaving for the group's posts.
    endForm(keptAs);
    navigateToEventList(groupId);
  };

  const buttons = (
    <>
      {id !== '' && (
        <MyIconButton
          aria-label={t('btn_app_delete')}
          icon={<Trash2 size={ICON} color={color.interface[60]} />}
          onPress={() => void remove()}
        />
      )}
      {isOwner && (
        <MyIconButton
          aria-label={t('title_category_title')}
          icon={<ListTree size={ICON} color={color.interface[60]} />}
          onPress={() => navigate(ScreenConstant.CATEGORIES_LIST_SCREEN, { groupId, groupIds })}
        />
      )}
      <MyIconButton aria-label={t('btn_app_save')} icon={<MyHeaderButtonSave />} onPress={save} />
    </>
  );

  // The header reserves 108 instead of 66 when the delete button is there. Files are removed by
  // position rather than by comparing them, so of two equal entries only the chosen one goes.
  return (
    <HeaderedPage
      title={t(id ? 'title_newfeeds_edit' : 'title_create_newfeeds')}
      buttons={buttons}
      buttonsWidth={normalize(id ? 108 : 66)}
    >
      <MyKeyboardAvoidingView bottomComponent={<MySaveBottomButton onPress={save} />}>
        {isAdmin && (
          <CheckBoxContainer>
            <MyCheckbox
              isChecked={is_pinned}
              rightText={t('title_create_announcement_pin_event')}
              onClick={form.change('is_pinned')}
            />
          </CheckBoxContainer>
        )}
        <PostCategory
          isCreate
          groupId={groupId}
          groupIds={groupIds}
          selected={category_id}
          // A new post's first category is chosen by itself.
          onSelected={chosen =>
            post || category_id ? form.change('category_id')(chosen.id) : form.prefill({ category_id: chosen.id })
          }
        />
        <FieldError text={form.errorOf('category_id')} />
        <TextInputView
          {...form.field('title')}
          isRequired
          isShowCount
          label={t('title_create_extend_message_title')}
          placeholder={t('hint_create_announcement_content')}
          maxLength={100}
        />
        <FieldError text={form.errorOf('title')} />
        <TitleInfo isRequired>{t('title_create_announcement_content')}</TitleInfo>
        <CreatePostContentComponent
          blocks={content_list}
          onContentChange={form.change('content_list')}
          pictures={images}
          onPicturesChange={form.change('images')}
        />
        <FieldError text={form.errorOf('content_list')} />
        <HorizontalUploadFileComponent
          isRequire={false}
          files={attachment_files}
          styles={{ marginBottom: Spacing.md }}
          viewFileAttach={viewDocument}
          handleDocumentSelection={() => void pickDocuments(() => latestFiles.current).then(setFiles)}
          removeItemFile={(_, position) => setFiles(attachment_files.filter((__, i) => i !== position))}
        />
      </MyKeyboardAvoidingView>
    </HeaderedPage>
  );
}

/** There is no form until the post is there: an empty one would overwrite it. */
function StoredPostEditor({ eventId, groupId }: CreateEventParams) {
  const { t } = useTranslation();
  const { event, isMissing, hasFailed, onRefresh } = useEvent(eventId);
  const [post, setPost] = useState<EventModel>();
  // Only the first stored version is taken. Later changes of the live row do not replace the
  // record under a form being edited, and the `!post` test also keeps this update during rendering
  // from repeating.
  if (event && !post) setPost(event);
  // Once the editor is open, a row that disappears from storage does not start a fetch.
  const fetchMissing = useEffectEvent(() => !post && void onRefresh());
  useEffect(() => {
    if (isMissing) fetchMissing();
  }, [isMissing]);

  // The route's group comes first, then the post's own.
  if (post) return <PostEditor post={post} groupId={groupId ?? post.group_id ?? undefined} />;
  return (
    <HeaderedPage title={t('title_newfeeds_edit')}>
      <NotLoaded hasFailed={hasFailed} onRetry={onRefresh} />
    </HeaderedPage>
  );
}

export function CreateEventScreen() {
  const params = useRouteParams(ScreenConstant.CREATE_EVENT_SCREEN);
  if (params.eventId) return <StoredPostEditor key={params.eventId} {...params} />;
  // The key is made from the content of the parameters. Equal parameters in a new object keep the
  // form, while another group or other shared text mounts a fresh one.
  return <PostEditor key={JSON.stringify(params)} {...params} />;
}
