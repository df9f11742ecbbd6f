import { createFolder, deleteFolder, leaveGroupFolder, updateFolder, updatePinFolder } from '../data/folderActions';

export const useUpdatePinFolder = () => ({ updatePinFolder });
export const useLeaveGroupFolder = () => ({ leaveGroupFolder });
export const useDeleteGroupFolder = () => ({ deleteFolder });
export const useCreateGroupFolder = () => ({ createFolder });
export const useUpdateGroupFolder = () => ({ updateFolder });
