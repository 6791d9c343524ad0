import { $api } from '@/common/request/request'
import { PET_SOURCE } from '@/models/pet'
import { paged } from '@/types/common'
import { PetField, PetRecord } from '@/types/pet'
import { list, record } from '@/types/reader'
import { FormTemplateApiPaths } from './paths'

const sources = PET_SOURCE

/** All pets of the user. */
export const getPets = async () =>
  (
    await $api.get({
      url: FormTemplateApiPaths.templateinfoindex,
      reads: paged(PetRecord),
      data: { sources, u: 1 },
    })
  ).data

/** The pets of a home page; without an id those of the user. */
export const getPetsOf = (user_id: number | undefined, page: number) =>
  $api.get({
    url: FormTemplateApiPaths.templateinfoindex,
    reads: paged(PetRecord),
    data: { sources, u: 1, user_id, page },
  })

/** The fields of the form, in their order. */
export const getPetFields = async () =>
  (
    await $api.get({
      url: FormTemplateApiPaths.getfieldshtml,
      reads: record({ fields: list(PetField) }),
      data: { source: PET_SOURCE },
    })
  ).fields

export const getPet = (id: number | string) =>
  $api.get({ url: FormTemplateApiPaths.templateinfodetail, reads: PetRecord, data: { sources, id } })

/** Adds a pet; with an id it changes the one that has it. */
export const savePet = (pet: Partial<PetRecord>) => {
  const { templateinfoadd, templateinfoedit } = FormTemplateApiPaths
  return $api.post({
    url: pet.id === undefined ? templateinfoadd : templateinfoedit,
    data: { ...pet, sources },
  })
}

export const deletePet = (id: number) =>
  $api.post({ url: FormTemplateApiPaths.templateinfodel, data: { sources, ids: id } })
