/*
 * Draws the point coin as vector shapes, with an optional plus or minus badge in its lower right
 * corner. The drawing uses a fixed 40 by 40 grid, so the coin and its badge scale together
 * whatever size is asked for. A helper picks the badge from a transaction's action.
 */
import Svg, { Circle, Path } from 'react-native-svg';
import type { PointTransaction } from '@/core/network/answers/wallet';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { isSpent } from '../functions/transactions';

interface PointCoinProps {
  /** In design points. */
  size?: number;
  /** Marks points that came in or were spent. */
  sign?: 'plus' | 'minus';
}

/** The unit of points: a gold coin with a V. */
export function PointCoin({ size = 20, sign }: PointCoinProps) {
  const { color } = useTheme();
  const side = normalize(size);
  return (
    <Svg width={side} height={side} viewBox="0 0 40 40">
      <Circle cx={20} cy={20} r={19} fill="#FFAA04" />
      <Circle cx={20} cy={20} r={15.5} fill="#FFD84D" />
      <Path
        d="M13 13l7 15 7-15"
        stroke="#8A5200"
        strokeWidth={4}
        strokeLinecap="round"
        strokeLinejoin="round"
        fill="none"
      />
      {sign && (
        <>
          <Circle
            cx={31}
            cy={31}
            r={8.5}
            fill={sign === 'plus' ? color.secondary : color.accents.primary}
            stroke="#FFFFFF"
            strokeWidth={2}
          />
          <Path
            d={sign === 'plus' ? 'M27.5 31h7M31 27.5v7' : 'M27.5 31h7'}
            stroke="#FFFFFF"
            strokeWidth={2}
            strokeLinecap="round"
          />
        </>
      )}
    </Svg>
  );
}

/**
 * Whatever isSpent doesn't count as spent gets a plus. The transaction may be undefined, so
 * isSpent has to accept that too. This is a plain function to call for an element, not a
 * component.
 */
export const renderTransactionIcon = (transaction: Pick<PointTransaction, 'action'> | undefined, size = 20) => (
  <PointCoin size={size} sign={isSpent(transaction) ? 'minus' : 'plus'} />
);
