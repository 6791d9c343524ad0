import { $api } from '@/common/request/request'
import { PET_SOURCE } from '@/models/pet'
import { paged } from '@/types/common'
import { PetField, PetRecord } from '@/types/pet'
import { list, record } from '@/types/reader'
import { FormTemplateApiPaths } from './paths'

const sources = PET_SOURCE

/** Returns all pets of the user. */
export const getPets = async () =>
  (
    await $api.get({
      url: FormTemplateApiPaths.templateinfoindex,
      reads: paged(PetRecord),
      data: { sources, u: 1 },
    })
  ).data

/** Returns the pets of another user, or of the current user if there is no id. */
export const getPetsOf = (user_id: number | undefined, page: number) =>
  $api.get({
    url: FormTemplateApiPaths.templateinfoindex,
    reads: paged(PetRecord),
    data: { sources, u: 1, user_id, page },
  })

/** Returns the fields of the pet form. */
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

/** Adds a pet, or changes an existing one if there is an id. */
export const savePet = (pet: Partial<PetRecord>) => {
  const { templateinfoadd, templateinfoedit } = FormTemplateApiPaths
  return $api.post({
    url: pet.id === undefined ? templateinfoadd : templateinfoedit,
    data: { ...pet, sources },
  })
}

export const deletePet = (id: number) =>
  $api.post({ url: FormTemplateApiPaths.templateinfodel, data: { sources, ids: id } })
