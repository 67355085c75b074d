import {StyleSheet, Text, View} from 'react-native'
import {kitGreyText} from '../../../design/palette'
import {captionTextStyle12} from '../../../design/text'
import type {ServiceCompany} from '../billRecords'
import {CompanyRow} from '../parts'
import {groupCompaniesByInitial} from './groupCompaniesByInitial'

type CompanyListProps = {companies: ServiceCompany[]; onChoose: (company: ServiceCompany) => unknown}

export const CompanyList = ({companies, onChoose}: CompanyListProps) => (
  <View style={styles.list}>
    {groupCompaniesByInitial(companies).map(([initial, members]) => (
      <View key={initial}>
        <Text style={captionTextStyle12(kitGreyText)}>{initial}</Text>
        {members.map(company => (
          <CompanyRow
            key={`${company.serviceId} ${company.modalityId}`}
            name={company.name}
            logoUrl={company.logoUrl}
            onPress={() => onChoose(company)}
          />
        ))}
      </View>
    ))}
  </View>
)

const styles = StyleSheet.create({list: {rowGap: 12}})
