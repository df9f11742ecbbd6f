import { deleteGroup, finishGroup, leaveGroup, muteGroup, pinGroup, updateLockGroup } from '../data/groupActions';
import { makePinDataList } from '../functions/makePinDataList';

export const useMuteGroup = () => ({ muteGroup });
export const usePinGroup = () => ({ pinGroup, makePinDataList });
export const useLeaveGroup = () => ({ leaveGroup });
export const useDeleteGroup = () => ({ deleteGroup });
export const useUpdateLockGroup = () => ({ updateLockGroup });
export const useFinishGroup = () => ({ finishGroup });
