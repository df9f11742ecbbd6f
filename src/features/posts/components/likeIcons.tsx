/*
 * Draws a heart, either outlined or filled with the caller's colour, at a stroke width that
 * callers can't override.
 */
import Heart from 'lucide-react-native/icons/heart';
import type { PostActionIconProps } from '@/core/ui/buttons/PostAction';

export const NotLikedIcon = (props: PostActionIconProps) => <Heart {...props} strokeWidth={1.8} />;
export const LikedIcon = (props: PostActionIconProps) => <Heart {...props} fill={props.color} strokeWidth={1.8} />;
