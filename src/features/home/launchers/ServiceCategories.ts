/*
 * Sorts the services into the categories of the sheet as the remote configuration says. One shared
 * instance makes the buttons once, and refresh appends them to the lists, so it must run before
 * the lists are read.
 */
import {appRemoteSettings} from '@/session/remoteSettings'
import {findButton, nameOf, services, type Service} from './services'

export const categories = {
  beneficios: 'Beneficios',
  finanzas: 'Finanzas',
  conveniencia: 'Conveniencia',
  movilidad: 'Movilidad',
  sostenibilidad_y_nuevas_energias: 'Sostenibilidad y nuevas energías',
}
type Category = keyof typeof categories

export type SheetButton = {id: string; label: string; isNew: boolean; service: Service}

/**
 * Label and badge are fixed here; an instance made before the settings arrive keeps isNew false.
 */
const sheetButton = (id: string, service: Service): SheetButton => ({
  id,
  service,
  label: nameOf(service, 'sheet'),
  isNew: !!findButton(appRemoteSettings.modalLauncherButtons, 'btn_full', id)?.badget,
})

/** The content of the sheet with all services. Until the app is restarted, buttons may be added but don't change. */
export class ServiceCategories {
  readonly lists: Record<Category, SheetButton[]> = {
    beneficios: [],
    finanzas: [],
    conveniencia: [],
    movilidad: [],
    sostenibilidad_y_nuevas_energias: [],
  }
  private readonly buttons = Object.entries(services).flatMap(([id, service]) =>
    service && id !== 'catalogoBrio2_acceso' ? sheetButton(id, service) : [],
  )

  refresh(): void {
    for (const {id_btn, fidelidad} of appRemoteSettings.modalLauncherButtons.flatMap(({btn_full}) => btn_full)) {
      // hasOwn keeps a name such as 'constructor' from finding an inherited property.
      const list = Object.hasOwn(this.lists, fidelidad) ? this.lists[fidelidad as Category] : undefined
      const button = this.buttons.find(({id}) => id === id_btn)
      // Buttons are compared by identity, so repeated entries add nothing, yet one button may
      // stand in two categories.
      if (list && button && !list.includes(button)) list.push(button)
    }
  }
}

let shared: ServiceCategories | undefined

export function serviceCategories(): ServiceCategories {
  shared ??= new ServiceCategories()
  return shared
}
