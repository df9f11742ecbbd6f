import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';

/** What a press on a person's picture does: nothing, if they have none. */
export const showPicture = (picture: string | undefined) =>
  picture ? () => navigate(ScreenConstant.MY_PREVIEWER_IMAGE, { images: [picture], canZoom: true }) : undefined;
