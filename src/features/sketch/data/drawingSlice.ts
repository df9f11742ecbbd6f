import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import i18n from '@/core/i18n/i18n';
import { isPersonLeaving } from '@/core/store/personalData';
import type { DrawingLayer, DrawingObject, DrawnPath, FilterMode } from '../constants/records';
import { BottomTool } from '../constants/tools';

export interface DrawingState {
  /** The finished strokes of all layers, in the order of drawing. */
  paths: DrawnPath[];
  /** What undo has taken away. The last one comes back first. */
  redoStack: DrawnPath[];
  /** Always the same three, the lowest first. */
  layers: DrawingLayer[];
  activeLayerId: number;
  activeObjectId?: string;
  /** Absent while no tool is chosen. The canvas can then be moved. */
  currentBottomTool?: BottomTool;
  /** In the order of insertion. */
  objects: DrawingObject[];
  filterModeType: FilterMode;
}

/** Made anew for each sketch: when the store is created, the texts of the person's language haven't loaded yet. */
const blankSketch = (): DrawingState => ({
  paths: [],
  redoStack: [],
  layers: [1, 2, 3].map(id => ({ id, visible: true, locked: false })),
  activeLayerId: 1,
  activeObjectId: undefined,
  currentBottomTool: BottomTool.PAINT,
  objects: [],
  filterModeType: { type: 'NONE', title: i18n.t('title_sketch_note_filter_none') },
});

const layerOf = (state: DrawingState, id: number) => state.layers.find(layer => layer.id === id);

/** The sketch in the editor. It isn't stored: what lasts is the picture that a save puts into the gallery. */
export const drawingSlice = createSlice({
  name: 'drawing',
  initialState: blankSketch,
  reducers: {
    /** A new stroke leaves the redo stack as it is. */
    handleAddDrawnPath(state, { payload }: PayloadAction<DrawnPath>) {
      state.paths.push(payload);
    },
    undo(state) {
      const last = state.paths.pop();
      if (last) state.redoStack.push(last);
    },
    redo(state) {
      const next = state.redoStack.pop();
      if (next) state.paths.push(next);
    },
    clear: blankSketch,
    setCurrentBottomTool(state, { payload }: PayloadAction<BottomTool | undefined>) {
      state.currentBottomTool = payload;
    },
    /** Empties a layer. The layer itself stays, and so does what undo has taken from it. */
    deleteLayer(state, { payload }: PayloadAction<number>) {
      state.paths = state.paths.filter(({ layerId }) => layerId !== payload);
      state.objects = state.objects.filter(({ layerId }) => layerId !== payload);
    },
    setActiveLayer(state, { payload }: PayloadAction<number>) {
      if (!layerOf(state, payload)) return;
      state.activeLayerId = payload;
      state.activeObjectId = undefined;
    },
    toggleVisibleLayer(state, { payload }: PayloadAction<number>) {
      const layer = layerOf(state, payload);
      if (layer) layer.visible = !layer.visible;
    },
    toggleLockLayer(state, { payload }: PayloadAction<number>) {
      const layer = layerOf(state, payload);
      if (layer) layer.locked = !layer.locked;
    },
    addObject(state, { payload }: PayloadAction<DrawingObject>) {
      state.objects.push(payload);
      state.activeObjectId = payload.id;
    },
    setActiveObject(state, { payload }: PayloadAction<string | undefined>) {
      state.activeObjectId = payload;
    },
    removeObject(state, { payload }: PayloadAction<string>) {
      state.objects = state.objects.filter(({ id }) => id !== payload);
      if (state.activeObjectId === payload) state.activeObjectId = undefined;
    },
    updateObject(state, { payload }: PayloadAction<{ objectId: string; updates: Partial<DrawingObject> }>) {
      const object = state.objects.find(({ id }) => id === payload.objectId);
      if (object) Object.assign(object, payload.updates);
    },
    applyFilter(state, { payload }: PayloadAction<FilterMode>) {
      state.filterModeType = payload;
    },
  },
  extraReducers: builder => builder.addMatcher(isPersonLeaving, blankSketch),
});

export const {
  handleAddDrawnPath,
  undo,
  redo,
  clear,
  setCurrentBottomTool,
  deleteLayer,
  setActiveLayer,
  toggleVisibleLayer,
  toggleLockLayer,
  addObject,
  setActiveObject,
  removeObject,
  updateObject,
  applyFilter,
} = drawingSlice.actions;

export const drawingReducer = drawingSlice.reducer;
