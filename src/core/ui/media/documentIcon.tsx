import Svg, { Circle, Path } from 'react-native-svg';
import { useTheme } from '../theme/ThemeProvider';

interface DocumentIconProps {
  isMySide?: boolean;
  isSchedule?: boolean;
  width: number;
}

/** A document icon, coloured by sender. A scheduled message's icon has a clock. */
function DocumentIcon({ isMySide, isSchedule, width }: DocumentIconProps) {
  const { color } = useTheme();
  const ink = isMySide ? color.primary : color.interface[80];
  return (
    <Svg width={width} height={width} viewBox="0 0 39 39" fill="none">
      <Path
        d="M9 6.5A2.5 2.5 0 0 1 11.5 4H23l8 8v20.5a2.5 2.5 0 0 1-2.5 2.5h-17A2.5 2.5 0 0 1 9 32.5Z"
        fill={color.interface[0]}
        stroke={ink}
        strokeWidth={2}
        strokeLinejoin="round"
      />
      <Path d="M23 4v8h8M14 18.5h11M14 23.5h11M14 28.5h6" stroke={ink} strokeWidth={2} strokeLinecap="round" />
      {isMySide && isSchedule && (
        <>
          <Circle cx={29} cy={29} r={7} fill={ink} stroke={color.interface[0]} strokeWidth={2} />
          <Path d="M29 25.5V29l2.5 1.5" stroke={color.interface[0]} strokeWidth={1.8} strokeLinecap="round" />
        </>
      )}
    </Svg>
  );
}

/** The icon of a document attachment. It is the same for all file types. */
export const getImageFromExtensionFile = (
  _url?: string | null,
  isMySide?: boolean,
  isSchedule?: boolean,
  width = 39,
) => <DocumentIcon isMySide={isMySide} isSchedule={isSchedule} width={width} />;
