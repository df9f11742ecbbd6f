/*
 * Renders the canvas in a clipping frame and leaves painting and touches to a CanvasSurface that
 * is made once the elements exist. Calls on the handle go straight to that surface through a ref,
 * so the sketch can change without another React render.
 */
import { useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import { CanvasSurface } from './CanvasSurface';
import type { CanvasContainerProps, CanvasHandle } from './canvasTypes';

const filling = { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 } as const;

/** The canvas in its frame, in which it can be moved and zoomed. */
export function CanvasContainer({ ref, ...props }: CanvasContainerProps) {
  const { measures, labels } = props;
  const frame = useRef<HTMLDivElement>(null);
  const content = useRef<HTMLDivElement>(null);
  const canvas = useRef<HTMLCanvasElement>(null);
  const surface = useRef<CanvasSurface>(null);

  const open = useEffectEvent(() => {
    // The surface keeps the props of this moment. Props that change later reach the rendered
    // elements but not the surface.
    surface.current = new CanvasSurface(
      { frame: frame.current!, content: content.current!, canvas: canvas.current! },
      props,
    );
    // Becomes the effect's cleanup, so the listeners end with the mount.
    return surface.current.listen();
  });
  useEffect(() => open(), []);
  useImperativeHandle(
    ref,
    (): CanvasHandle => ({
      // Before the effect has made the surface, these calls do nothing.
      show: (changes, isWhole) => surface.current?.show(changes, isWhole),
      addPicture: (uri, address) => surface.current?.addPicture(uri, address),
      takePicture: request => surface.current?.takePicture(request),
    }),
    [],
  );

  return (
    <div
      ref={frame}
      data-testid="sketch-frame"
      style={{
        ...filling,
        overflow: 'hidden',
        touchAction: 'none',
        userSelect: 'none',
        WebkitUserSelect: 'none',
        WebkitTapHighlightColor: 'transparent',
      }}
    >
      <div ref={content} style={filling}>
        <canvas
          ref={canvas}
          role="img"
          aria-label={labels.canvas}
          style={{ display: 'block', width: measures.width, height: measures.height, background: '#FFF5C7' }}
        />
      </div>
    </div>
  );
}
