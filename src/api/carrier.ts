import { $api } from '@/common/request/request'
import { paged } from '@/types/common'
import { CarrierApplication, VehicleModel, type CarrierApplicationForm } from '@/types/carrier'
import { optional } from '@/types/reader'

/** Returns the user's application, if there is one. */
export const getCarrierApplication = () =>
  $api.get({ url: '/v1/rededa/pet/business/detail', reads: optional(CarrierApplication) })

/** Submits a new application, or corrects an existing one if there is an id. */
export const sendCarrierApplication = (application: CarrierApplicationForm) =>
  $api.post({
    url: `/v1/rededa/pet/business/${application.id === undefined ? 'add' : 'edit'}`,
    data: { ...application },
  })

export const getVehicleModels = async () =>
  (
    await $api.get({
      url: '/v1/rededa/pet/carmodels/index',
      reads: paged(VehicleModel),
      data: { sort: '', order: '' },
    })
  ).data
