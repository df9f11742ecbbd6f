import { requireLoginAndRun } from '@/core/navigation/loginGate';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { BusinessModel } from '@/core/network/answers/business';

interface CreateMapAlbumOptions {
  business?: BusinessModel;
  /** Called instead of opening the editor. */
  callback?: (images: never[]) => void;
}

/** The way to a new map post. A guest is asked to sign in first. */
export const createMapAlbum = ({ business, callback }: CreateMapAlbumOptions) =>
  requireLoginAndRun(() => (callback ? callback([]) : navigate(ScreenConstant.CREATE_MAP_POST_SCREEN, { business })));
