/*
 * Keeps what the user enters for one declaration while the steps of the form come and go: the
 * origin, the files and the oath. `start` has to run before the first step, because it sets the
 * declaration and clears the answers of the previous one. A picked file goes from `attach` to
 * `take`, which asks `complaintAbout`; a refused file's copy is deleted at once, and an accepted
 * one stays in `files` until `remove` or `dropFiles`.
 */
import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {OrvelToastController} from '@/design/toast'
import {pickFile, type PickedFile} from '@/platform/storage/files'
import {deleteCopy} from '@/platform/storage/copies'
import {log} from '@/platform/log'
import {perUser} from '@/session/perUser'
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

const maxFiles = 5
/**
 * 20,971,520 bytes. A file of exactly this size is still accepted.
 */
const maxBytes = 20 * 1024 * 1024
const extensions = ['jpg', 'png', 'pdf', 'jpeg']

/** The form for a declaration. */
export class DeclarationForm {
  declaration: FundsDeclaration | undefined = undefined
  choice = ''
  otherText = ''
  files: PickedFile[] = []
  isPicking = false
  /** In milliseconds. */
  private pickingSince = 0
  isSworn = false

  /**
   * `autoBind` is needed because the screens take `attach`, `remove` and `toggleSworn` out of the
   * form and call them without it. `observableRef` keeps the picked files as plain objects and
   * reports only a new array, so `files` must be replaced and not changed in place.
   */
  constructor(private readonly pick = pickFile) {
    makeAutoObservable<this, 'pick'>(
      this,
      {declaration: observableRef, files: observableRef, pick: false},
      {autoBind: true},
    )
  }

  start(declaration: FundsDeclaration) {
    this.dropFiles()
    Object.assign(this, {declaration, choice: '', otherText: '', isSworn: false, isPicking: false})
  }

  /** The origin as it is sent, or an empty text while it is incomplete. */
  get origin(): string {
    // With "Otro" and only blanks typed, the trimmed text is empty and so is the result; ' Venta
    // de un cuadro ' gives 'Otro: Venta de un cuadro'.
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
    deleteCopy(file)
  }

  /** Deletes the copies of files that were sent or belong to another declaration. */
  dropFiles() {
    // The loop goes through the array it began with, since `remove` assigns a new one, so no file
    // is skipped.
    for (const file of this.files) this.remove(file)
  }

  async attach() {
    // Ignores the second half of a double tap. A later tap opens the picker again, because browsers from before May 2023
    // don't report that the user has closed it.
    if (this.isPicking && Date.now() - this.pickingSince < 1000) return
    // Checked before the picker opens, so that nobody chooses a sixth file in vain.
    if (this.files.length >= maxFiles) return complain('Has alcanzado el límite máximo de 5 archivos.')
    this.isPicking = true
    this.pickingSince = Date.now()
    try {
      const file = await this.pick(['image/jpeg', 'image/png', 'application/pdf'])
      if (file && !this.take(file)) deleteCopy(file)
    } catch (error) {
      log.debug('Error picking file: ', error)
    } finally {
      // Code after an `await` is no longer part of the action, hence the explicit one.
      runInAction(() => (this.isPicking = false))
    }
  }

  private complaintAbout({name, size}: PickedFile): string {
    // 'sueldo.PDF' gives 'pdf'. `split` returns at least one part, so the last one exists even for
    // a name without a dot.
    const extension = name.split('.').at(-1)!.toLowerCase()
    if (size > maxBytes) return 'El archivo seleccionado excede el tamaño máximo de 20 MB.'
    if (!extensions.includes(extension)) return 'Tienes que elegir un archivo válido.'
    return this.files.some(known => known.name === name) ? 'El archivo ya fue seleccionado.' : ''
  }

  private take(file: PickedFile): boolean {
    const complaint = this.complaintAbout(file)
    if (complaint) complain(complaint)
    else {
      this.files = [...this.files, file]
      OrvelToastController.show('Archivo seleccionado exitosamente.', 'success', 2, {isLow: true})
    }
    return !complaint
  }
}

const complain = (message: string) => OrvelToastController.show(message, 'error', 2, {isLow: true})

export const declarationForm = perUser(() => new DeclarationForm())
