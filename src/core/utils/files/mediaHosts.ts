/*
 * Builds the base addresses for media, templates and the document viewer. They are computed once,
 * on import, so the endpoints must be set before that.
 */
import { END_POINT } from '@/core/platform/endpoints';

const { MEDIA_HOST, TOVIK_MEDIA_HOST, CONTENT_HOST, DOCUMENT_VIEWER } = END_POINT;

/**
 * No slash is added here: MEDIA_HOST already ends in one, unlike CONTENT_HOST below.
 */
export const PHOTO_HOST = `${MEDIA_HOST}photo`;
export const VIDEO_HOST = `${MEDIA_HOST}video`;
export const FILE_HOST = `${MEDIA_HOST}file`;
export const TOVIK_PHOTO_HOST = `${TOVIK_MEDIA_HOST}photo`;
export const ICON_URL = `${CONTENT_HOST}/template/icon/flag`;
export const EXCEL_FORM_URL = `${CONTENT_HOST}/template/import`;
export const DOC_FILE_HOST = DOCUMENT_VIEWER;
