import CloudUpload from 'lucide-react-native/icons/cloud-upload';
import Info from 'lucide-react-native/icons/info';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { UploadFile } from '@/core/network/upload/vocabulary';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import {
  TitleBrowFile,
  TitleFileName,
  TitleFileSize,
  TitleMaxFileUpload,
  ViewFileAttach,
  ViewImageFileAttach,
  ViewTitleFileAttach,
  ViewTitleFileName,
  ViewUploadFileWrapper,
} from '@/core/ui/forms/formKit';
import { globalStyles } from '@/core/ui/globalStyles';
import { ErrorImageDefault } from '@/core/ui/images/ErrorImageDefault';
import { MyImage } from '@/core/ui/images/MyImage';
import { getImageFromExtensionFile } from '@/core/ui/media/documentIcon';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { isImage } from '@/core/utils/files/kinds';
import { formatBytes } from '@/core/utils/files/limits';
import { getImageUrl } from '@/core/utils/files/mediaRecords';
import { RemoveBadge } from '@/features/posts/components/RemoveBadge';

interface UploadFileProps<File extends UploadFile> {
  files?: readonly File[] | null;
  viewFileAttach?: (file: File) => void;
  removeItemFile?: (file: File, position: number) => void;
  /** A press on the tile or row that adds files. */
  handleDocumentSelection?: () => void;
  /** Disables adding. */
  isDisable?: boolean;
  labelText?: string;
  isRequire?: boolean;
  /** A strip of tiles instead of a list of rows. */
  isHorizontal?: boolean;
  maxFiles?: number;
  /** Lets a strip be changed. */
  canAction?: boolean;
  /** A button in place of the count. */
  needShowIcon?: boolean;
  onRightIconPress?: () => void;
  containerStyle?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
}

const nameOf = (file: UploadFile) => file.name || file.origin_name || '';

function Header<File extends UploadFile>(props: UploadFileProps<File>) {
  const { isRequire = true, maxFiles = 5 } = props;
  const { color } = useTheme();
  const { t } = useTranslation();
  return (
    <View style={styles.header}>
      <ViewTitleFileAttach isRequired={isRequire} style={props.labelStyle}>
        {props.labelText || t('title_extend_message_add_file')}
      </ViewTitleFileAttach>
      {props.needShowIcon ? (
        <MyIconButton
          aria-label={t('label_app_explanation')}
          icon={<Info size={normalize(18)} color={color.interface[60]} />}
          onPress={() => props.onRightIconPress?.()}
        />
      ) : (
        <TitleMaxFileUpload>{`${props.files?.length ?? 0}/${maxFiles}`}</TitleMaxFileUpload>
      )}
    </View>
  );
}

function AddButton<File extends UploadFile>({ isTile, ...props }: UploadFileProps<File> & { isTile?: boolean }) {
  const { color } = useTheme();
  const { t } = useTranslation();
  return (
    <ViewUploadFileWrapper
      disabled={props.isDisable}
      onPress={() => props.handleDocumentSelection?.()}
      style={isTile && styles.addTile}
    >
      <CloudUpload size={normalize(20)} color={color.interface[60]} />
      <TitleBrowFile numberOfLines={2}>{t('title_create_vererizi_upload_file')}</TitleBrowFile>
    </ViewUploadFileWrapper>
  );
}

function Tile<File extends UploadFile>({ file, onPress }: { file: File; onPress: () => void }) {
  const { color } = useTheme();
  if (isImage(nameOf(file))) {
    return (
      <MyTouchableOpacity aria-label={nameOf(file)} onPress={onPress} style={styles.tile}>
        <MyImage
          source={getImageUrl(file.url || file.uri)}
          containerStyle={StyleSheet.absoluteFill}
          childrenError={<ErrorImageDefault />}
        />
      </MyTouchableOpacity>
    );
  }
  return (
    <MyTouchableOpacity onPress={onPress} style={[styles.tile, styles.document, { borderColor: color.primary }]}>
      {getImageFromExtensionFile(nameOf(file), false, false, normalize(28))}
      <TitleFileName autolink={false} numberOfLines={1} style={styles.name}>
        {nameOf(file)}
      </TitleFileName>
      <TitleFileSize>{formatBytes(file.size)}</TitleFileSize>
    </MyTouchableOpacity>
  );
}

function Strip<File extends UploadFile>(props: UploadFileProps<File>) {
  const { files, canAction = true } = props;
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.strip}>
      {canAction && <AddButton {...props} isTile />}
      {files?.map((file, position) => (
        <View key={file.id ?? position}>
          <Tile file={file} onPress={() => props.viewFileAttach?.(file)} />
          {canAction && (
            <RemoveBadge
              name={nameOf(file)}
              size={normalize(18)}
              onPress={() => props.removeItemFile?.(file, position)}
            />
          )}
        </View>
      ))}
    </ScrollView>
  );
}

function Rows<File extends UploadFile>(props: UploadFileProps<File>) {
  const { files, maxFiles = 5 } = props;
  return (
    <View style={styles.rows}>
      {(files?.length ?? 0) < maxFiles && <AddButton {...props} />}
      {files?.map((file, position) => (
        <View key={file.id ?? position}>
          <ViewFileAttach onPress={() => props.viewFileAttach?.(file)}>
            <ViewImageFileAttach>
              {getImageFromExtensionFile(nameOf(file), false, false, normalize(28))}
            </ViewImageFileAttach>
            <ViewTitleFileName style={styles.beside}>
              <TitleFileName autolink={false} numberOfLines={1}>
                {nameOf(file)}
              </TitleFileName>
              <TitleFileSize>{formatBytes(file.size)}</TitleFileSize>
            </ViewTitleFileName>
          </ViewFileAttach>
          <RemoveBadge name={nameOf(file)} onPress={() => props.removeItemFile?.(file, position)} />
        </View>
      ))}
    </View>
  );
}

/** An item's attachments, as a strip of tiles or as a list. */
export const UploadFileComponent = <File extends UploadFile>(props: UploadFileProps<File>) => (
  <View style={[styles.box, props.containerStyle]}>
    <Header {...props} />
    {props.isHorizontal ? <Strip {...props} /> : <Rows {...props} />}
  </View>
);

const TILE = normalize(80);

const styles = StyleSheet.create({
  box: { gap: Spacing.xs },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', marginHorizontal: Spacing.md },
  strip: { gap: Spacing.xs, paddingHorizontal: Spacing.md },
  rows: { gap: Spacing.xs, marginHorizontal: Spacing.md },
  tile: { width: TILE, height: TILE, borderRadius: RadiusSizes.md, overflow: 'hidden' },
  addTile: { flexDirection: 'column', width: TILE, height: TILE, padding: Spacing.xxs, gap: 0 },
  document: { ...globalStyles.center, padding: Spacing.xxs, borderWidth: 1 },
  name: { maxWidth: '100%' },
  // The remove button stands at the end of the row.
  beside: { paddingEnd: Spacing.xxl },
});
