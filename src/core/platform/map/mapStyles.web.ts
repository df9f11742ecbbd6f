/** What the map needs of its library's stylesheet, which is 70 KB large. */
export const mapStyles = `
.maplibregl-map { position: relative; overflow: hidden; width: 100%; height: 100%; -webkit-tap-highlight-color: transparent; }
.maplibregl-canvas, .maplibregl-marker { position: absolute; left: 0; top: 0; }
.maplibregl-marker { will-change: transform; }
.maplibregl-canvas-container.maplibregl-interactive { cursor: grab; user-select: none; }
.maplibregl-canvas-container.maplibregl-interactive:active { cursor: grabbing; }
.maplibregl-canvas-container.maplibregl-touch-zoom-rotate.maplibregl-touch-drag-pan,
.maplibregl-canvas-container.maplibregl-touch-zoom-rotate.maplibregl-touch-drag-pan .maplibregl-canvas { touch-action: none; }
.maplibregl-ctrl-bottom-left { position: absolute; bottom: 0; left: 0; z-index: 2; pointer-events: none; }
.maplibregl-ctrl-attrib { padding: 0 6px; font: 9px/16px sans-serif; color: #555; background: #ffffff99; pointer-events: auto; }
.maplibregl-ctrl-attrib a { color: inherit; text-decoration: none; }
.maplibregl-ctrl-attrib-button, .maplibregl-attrib-empty { display: none; }
`;
