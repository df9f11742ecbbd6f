import type { ReactNode } from 'react';
import Svg, { Circle, Path, Rect } from 'react-native-svg';
import { normalize } from '../sizes';
import { useTheme } from '../theme/ThemeProvider';

const SIZE = normalize(24);

interface FilledBoxProps {
  fill: string;
  /** Colour of the mark. */
  contrast: string;
  isIndeterminate?: boolean;
}

const Box = ({ children }: { children: ReactNode }) => (
  <Svg width={SIZE} height={SIZE} viewBox="0 0 24 24">
    {children}
  </Svg>
);

const Mark = ({ contrast, isIndeterminate }: Omit<FilledBoxProps, 'fill'>) => (
  <Path
    d={isIndeterminate ? 'M7.5 12h9' : 'M7 12.3l3.4 3.4L17 8.8'}
    stroke={contrast}
    strokeWidth={2.2}
    strokeLinecap="round"
    strokeLinejoin="round"
    fill="none"
  />
);

export const FilledSquare = ({ fill, ...mark }: FilledBoxProps) => (
  <Box>
    <Rect x={2} y={2} width={20} height={20} rx={5} fill={fill} />
    <Mark {...mark} />
  </Box>
);

export const FilledCircle = ({ fill, ...mark }: FilledBoxProps) => (
  <Box>
    <Circle cx={12} cy={12} r={10} fill={fill} />
    <Mark {...mark} />
  </Box>
);

/** An empty box must be visible on white, so its border is darker than other borders. */
function useEmptyLook(isDisabled?: boolean) {
  const { color } = useTheme();
  return {
    stroke: color.interface[60],
    strokeWidth: 1.5,
    fill: isDisabled ? color.interface[30] : color.interface[0],
  };
}

export const EmptySquare = ({ isDisabled }: { isDisabled?: boolean }) => (
  <Box>
    <Rect x={2.75} y={2.75} width={18.5} height={18.5} rx={4.5} {...useEmptyLook(isDisabled)} />
  </Box>
);

export const EmptyCircle = ({ isDisabled }: { isDisabled?: boolean }) => (
  <Box>
    <Circle cx={12} cy={12} r={9.25} {...useEmptyLook(isDisabled)} />
  </Box>
);
