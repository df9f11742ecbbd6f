import SendHorizontal from 'lucide-react-native/icons/send-horizontal';
import Tag from 'lucide-react-native/icons/tag';
import { useRef, useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { endForm, useFormPage } from '@/core/navigation/formPages';
import { ScreenConstant, screenNeedRemoveWhenCreateAlbumNews } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { MapPostBusiness } from '@/core/network/answers/map';
import { keyboard } from '@/core/platform/keyboard';
import { getKeptDraft } from '@/core/storage/keptDrafts';
import { MySwitchView } from '@/core/ui/controls/MySwitchView';
import { MyHeaderButtonSave } from '@/core/ui/headers/MyHeaderButtonSave';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { MyKeyboardAvoidingView } from '@/core/ui/layout/formBodies';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { openActionSheet } from '@/core/ui/modals/modalRegistry';
import { MyModalType } from '@/core/ui/modals/sheetSelection';
import { MySettingTwoLines } from '@/core/ui/rows/MySettingTwoLines';
import { normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useClearScreen } from '@/core/utils/actions/useClearScreen';
import { showErrorValidate } from '@/core/utils/feedback';
import { getPostPermissionName } from '@/features/map/components/postLabels';
import type { StoredPost } from '@/features/map/data/mapStoreState';
import { sendMapPost } from '@/features/map/data/sendMapPost';
import type { FileList } from '@/features/media/functions/selectedFile';
import { MapBusinessHeader } from '../components/MapBusinessHeader';
import {
  MapPostStickerChooserComponent,
  type StickerChooserHandle,
} from '../components/MapPostStickerChooserComponent';
import { MapPostStickerInfoComponent } from '../components/MapPostStickerInfoComponent';
import { PostMediaField } from '../components/PostMediaField';
import {
  AUDIENCE_CHOICES,
  changeRequest,
  draftOf,
  isForEverybody,
  newPostRequest,
  unsavedInput,
  type PostDraft,
} from '../functions/mapPostForm';

interface CreateMapPostParams {
  /** To begin a new post with. */
  files?: FileList;
  /** The post adds photos to this business. */
  business?: MapPostBusiness;
  /** The post to edit. */
  post?: StoredPost;
  isCreate?: boolean;
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.CREATE_MAP_POST_SCREEN]: CreateMapPostParams;
  }
}

const LONGEST_TEXT = 500;

function AudienceField({ draft, onChange }: { draft: PostDraft; onChange: (audience: number[]) => void }) {
  const { t } = useTranslation();
  const choices = AUDIENCE_CHOICES.flatMap(kind => getPostPermissionName(kind, undefined, t) ?? []);
  const nameOf = (kind: number) => choices.find(({ id }) => id === kind)?.name;
  const open = () => {
    keyboard.dismiss();
    openActionSheet({
      type: MyModalType.CHECKBOX,
      title: t('title_create_album_news_permission'),
      buttonName: t('btn_modal_apply'),
      datas: choices,
      itemsSelected: choices.filter(({ id }) => draft.privacy_settings.includes(id)),
      onSelected: (ticked, isAll) => onChange(isAll ? [...AUDIENCE_CHOICES] : ticked.map(({ id }) => id)),
    });
  };
  return (
    <MySettingTwoLines
      label={t('title_create_album_news_permission')}
      value={isForEverybody(draft) ? choices[0]?.name : draft.privacy_settings.map(nameOf).join(', ')}
      rotate={90}
      onPress={open}
    />
  );
}

/** Writes a post for the map, or edits one. It closes at once: the post is sent in the background. */
export function CreateMapPostScreen() {
  const { files, post, isCreate = true, ...params } = useRouteParams(ScreenConstant.CREATE_MAP_POST_SCREEN);
  const { t } = useTranslation();
  const { color } = useTheme();
  const business = post?.business_data ?? params.business;
  const [seed] = useState(() => draftOf(post, files));
  const fileNames = files?.map(({ name, uri }) => name || uri) ?? [];
  const keptAs = `MAP_POST_${[post?.id, business?.id, ...fileNames].filter(Boolean).join('\n')}`;
  const [draft, setDraft] = useState(() => ({ ...seed, ...getKeptDraft<Partial<PostDraft>>(keptAs) }));
  useFormPage(keptAs, unsavedInput(seed, draft, isCreate));
  const chooser = useRef<StickerChooserHandle>(null);
  const change = (more: Partial<PostDraft>) => setDraft(now => ({ ...now, ...more }));

  useClearScreen(screenNeedRemoveWhenCreateAlbumNews);

  const hasTag = !business && !!draft.enable_type_tag;
  const isTagFixed = !isCreate && hasTag && !!post?.stickers?.length;

  const submit = () => {
    if (!draft.imagesSelected?.length) {
      change({ imagesSelected: [] });
      return showErrorValidate();
    }
    const needsTag = hasTag && !isTagFixed;
    const tag = needsTag ? chooser.current?.getStickerData() : undefined;
    if (needsTag && !tag) return showErrorValidate();
    const request =
      isCreate || !post
        ? newPostRequest(draft, tag, business?.id)
        : changeRequest(seed, draft, post.id, tag, business?.id);
    if (request) void sendMapPost(request);
    endForm(keptAs);
  };

  return (
    <TitledScreen
      showTitleIcon={false}
      title={t(isCreate ? 'title_create_album_news' : 'title_update_album_news')}
      rightCustomComponent={<MyHeaderButtonSave icon={SendHorizontal} title={t('btn_album_send')} />}
      onRightPress={submit}
    >
      <MyKeyboardAvoidingView contentContainerStyle={{ flexGrow: 1, paddingBottom: Spacing.xxl }}>
        <MapBusinessHeader business={business} />
        <PostMediaField files={draft.imagesSelected} onChange={imagesSelected => change({ imagesSelected })} />
        <TextInputView
          multiline
          isBorderInput
          isShowCount
          isShowUnderline={false}
          label={t('title_create_album_news_desc')}
          placeholder={t('hint_create_album_news_desc')}
          maxLength={LONGEST_TEXT}
          value={draft.content}
          onTextChanged={text => change({ content: text })}
        />
        {!business && (
          <>
            <AudienceField draft={draft} onChange={privacy_settings => change({ privacy_settings })} />
            <MySwitchView
              label={t('title_create_post_via_tags')}
              leftIcon={<Tag size={normalize(20)} color={color.primary} style={{ marginEnd: Spacing.xs }} />}
              isOn={hasTag}
              disabled={!isCreate}
              style={{ marginTop: Spacing.md }}
              onToggle={enable_type_tag => change({ enable_type_tag })}
            />
            {isTagFixed ? (
              <MapPostStickerInfoComponent
                stickerTags={post.stickers}
                category={post.sticker_category}
                address={post.address}
                endDate={post.end_date}
              />
            ) : (
              <MapPostStickerChooserComponent ref={chooser} isShowView={hasTag} />
            )}
          </>
        )}
      </MyKeyboardAvoidingView>
    </TitledScreen>
  );
}
