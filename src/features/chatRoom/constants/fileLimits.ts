/** How many items the photo picker lets a person choose for a chat or an album. */
export const MAX_FILE_CHAT_SELECT = 10000;
