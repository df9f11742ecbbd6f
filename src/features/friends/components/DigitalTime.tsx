/*
 * Draws each character of a time as SVG paths, in two layers: first all strokes of every digit,
 * faintly, then the lit ones at full strength on top.
 */
import Svg, { Path } from 'react-native-svg';

/** The seven strokes of a digit, in a field of 10 by 18. */
const strokes = ['M2 1H8', 'M9 2V8', 'M9 10V16', 'M2 17H8', 'M1 10V16', 'M1 2V8', 'M2 9H8'];

/** Which strokes each digit lights. */
const digits = ['012345', '12', '01346', '01236', '1256', '02356', '023456', '012', '0123456', '012356'];

/**
 * A field of 10 plus a gap of 4.
 */
const STEP = 14;
const COLON = 7;

interface DigitalTimeProps {
  /** "HH:mm" */
  time: string;
  height: number;
  color: string;
}

/** A time as a clock with luminous digits shows it. */
export function DigitalTime({ time, height, color }: DigitalTimeProps) {
  const colon = time.indexOf(':');
  const places = [...time].map((character, index) => {
    // Places after the colon move back by 7, since a colon is narrower than a digit. For "12:34"
    // the places start at 0, 14, 28, 35 and 49.
    const x = index * STEP - (colon >= 0 && index > colon ? STEP - COLON : 0);
    const lit = digits[Number(character)] ?? '';
    return character === ':'
      ? { x, lit: 'M1 6V6.1M1 12V12.1', unlit: '' }
      : { x, lit: strokes.filter((_, stroke) => lit.includes(String(stroke))).join(''), unlit: strokes.join('') };
  });
  // Counts on exactly one colon. "12:34" gives 4 * 14 + 7 - 2 = 61, and a height of 40 then makes
  // the drawing 122 wide.
  const width = (time.length - 1) * STEP + COLON - 2;
  return (
    <Svg aria-hidden height={height} width={(height * width) / 20} viewBox={`-1 -1 ${width} 20`}>
      {places.map(({ x, unlit }) => (
        <Path
          key={`unlit ${x}`}
          d={unlit}
          transform={`translate(${x} 0)`}
          stroke={color}
          strokeWidth={1.8}
          strokeLinecap="round"
          opacity={0.12}
        />
      ))}
      {places.map(({ x, lit }) => (
        <Path
          key={`lit ${x}`}
          d={lit}
          transform={`translate(${x} 0)`}
          stroke={color}
          strokeWidth={1.8}
          strokeLinecap="round"
        />
      ))}
    </Svg>
  );
}
