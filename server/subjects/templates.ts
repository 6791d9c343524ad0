import { PET_SOURCE } from '../../src/models/pet'
import { paged } from '../base/call'
import type { Routes } from '../records/call'

/** Forms that the platform's staff have created. */
const templates = [{ id: 1, name: '宠物档案', sources: PET_SOURCE }]

export const routes: Routes = { 'GET /v1/rededa.template/index': ({ input }) => paged(templates, input) }
