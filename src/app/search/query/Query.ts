import { createOperator, type Operator, takesValue } from './operators';
import { NONE, PropertyValue, QxClass, QxProperty } from './records';

/** A condition as it is stored and sent. */
export interface QueryRecord {
  m_id: string;
  m_displayLabel: string;
  /** Whether the condition is ticked in the editor. */
  m_selected: boolean;
  m_fromTemplate: boolean;
  /** How the condition joins the one before it. */
  Condition: Operator;
  Operator: Operator;
  QxClass: QxClass;
  QxProperty: QxProperty;
  PropertyValue: PropertyValue;
  /** The position of the class in the search criteria. */
  ClassIndex: number;
  /** The position of the property among those of the class. */
  PropertyIndex: number;
}

/** One condition of a search. Its fields, in this order, are its stored form. */
export class Query implements QueryRecord {
  m_id = Query.GenerateGuid();
  m_displayLabel = '';
  m_selected = false;
  m_fromTemplate = false;
  Condition = createOperator('And');
  Operator = createOperator('=');
  QxClass = new QxClass();
  QxProperty = new QxProperty();
  PropertyValue = new PropertyValue();
  ClassIndex = NONE;
  PropertyIndex = NONE;

  /** Takes over the record's fields as they are, except for the template mark. */
  constructor(record?: QueryRecord | null) {
    if (!record) return;
    this.m_id = record.m_id;
    this.m_displayLabel = record.m_displayLabel;
    this.m_selected = record.m_selected;
    this.Condition = record.Condition;
    this.Operator = record.Operator;
    this.QxClass = record.QxClass;
    this.QxProperty = record.QxProperty;
    this.PropertyValue = record.PropertyValue;
    this.ClassIndex = record.ClassIndex;
    this.PropertyIndex = record.PropertyIndex;
  }

  public static GenerateGuid(): string {
    const fourDigits = () =>
      Math.floor((1 + Math.random()) * 0x10000)
        .toString(16)
        .slice(1);
    return 'xx-x-x-x-xxx'.replaceAll('x', fourDigits);
  }

  GetDisplayLabel(): string {
    const test = `${this.QxClass.DisplayLabel}.${this.QxProperty.DisplayLabel} ${this.Operator.DisplayLabel}`;
    this.m_displayLabel = takesValue(this.Operator) ? `${test} ${this.PropertyValue.DisplayValue ?? ''}` : test;
    return this.m_displayLabel;
  }

  GetQueryId(): string {
    return this.m_id;
  }

  IsSelected(): boolean {
    return this.m_selected;
  }

  SelectQuery(): void {
    this.m_selected = true;
  }

  UnselectQuery(): void {
    this.m_selected = false;
  }

  IsFromTemplate(): boolean {
    return this.m_fromTemplate;
  }

  SetFromTemplate(isFromTemplate: boolean): void {
    this.m_fromTemplate = isFromTemplate;
  }
}
