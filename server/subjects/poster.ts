/*
 * Answers its one route with a fixed list of poster templates; nothing in the request changes the
 * answer.
 */
import type { PosterTemplate } from '../../src/types/poster'
import type { Routes } from '../records/call'

/** The templates for the posters that users share. */
const templates: PosterTemplate[] = [
  { template: 'brixshopqrlist001', canvas_width: 500, canvas_height: 827, thumbnail_width: 54 },
  { template: 'brixshopqr', canvas_width: 300, canvas_height: 300, thumbnail_width: 88 },
]

export const routes: Routes = { 'POST /v1/common/qrcode': () => templates }
