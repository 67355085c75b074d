import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {OrvelToastController} from '../../../design/toast'
import {pickFile, type PickedFile} from '../../../platform/storage/files'
import {log} from '../../../platform/log'
import {perUser} from '../../../session/perUser'
import type {FundsDeclaration} from './declarationsApi'

export const origins = [
  'Sueldo',
  'Venta de automovil',
  'Venta de propiedad',
  'Ingresos de actividad (giro comercial)',
  'Inversión',
  'Arriendo',
  'Herencia',
]
export const otherOrigin = 'Otro'

const mostFiles = 5
const mostBytes = 20 * 1024 * 1024
const extensions = ['jpg', 'png', 'pdf', 'jpeg']

/** The declarations that are due, and the one that is being made. */
export class DeclarationForm {
  due: FundsDeclaration[] = []
  declaration: FundsDeclaration | undefined = undefined
  choice = ''
  otherText = ''
  files: PickedFile[] = []
  isPicking = false
  isSworn = false

  constructor(private readonly pick = pickFile) {
    makeAutoObservable<this, 'pick'>(
      this,
      {due: observableRef, declaration: observableRef, files: observableRef, pick: false},
      {autoBind: true},
    )
  }

  show(due: FundsDeclaration[]) {
    this.due = due
  }

  start(declaration: FundsDeclaration) {
    Object.assign(this, {declaration, choice: '', otherText: '', files: [], isSworn: false})
  }

  /** As it is sent; empty while the person has not told. */
  get origin(): string {
    if (this.choice !== otherOrigin) return this.choice
    return this.otherText.trim() && `${otherOrigin}: ${this.otherText.trim()}`
  }

  choose(origin: string) {
    this.choice = origin
    if (origin !== otherOrigin) this.otherText = ''
  }

  typeOther(text: string) {
    this.otherText = text
  }

  toggleSworn() {
    this.isSworn = !this.isSworn
  }

  remove(file: PickedFile) {
    this.files = this.files.filter(other => other !== file)
  }

  async attach() {
    if (this.isPicking) return
    if (this.files.length >= mostFiles) return complain('Has alcanzado el límite máximo de 5 archivos.')
    this.isPicking = true
    try {
      const file = await this.pick(['image/jpeg', 'image/png', 'application/pdf'])
      if (file) runInAction(() => this.take(file))
    } catch (error) {
      log.debug('Error picking file: ', error)
    } finally {
      runInAction(() => (this.isPicking = false))
    }
  }

  private take(file: PickedFile) {
    const extension = file.name.split('.').at(-1)!.toLowerCase()
    if (file.size > mostBytes) return complain('El archivo seleccionado excede el tamaño máximo de 20 MB.')
    if (!extensions.includes(extension)) return complain('Tienes que elegir un archivo válido.')
    if (this.files.some(({name}) => name === file.name)) return complain('El archivo ya fue seleccionado.')
    this.files = [...this.files, file]
    return OrvelToastController.show('Archivo seleccionado exitosamente.', 'success', 2, {isLow: true})
  }
}

const complain = (message: string) => OrvelToastController.show(message, 'error', 2, {isLow: true})

export const declarationForm = perUser(() => new DeclarationForm())
