#pragma once
#include "data/TemplateResources.h"

// Lists of the pictures, figures and sounds that a record needs.
namespace QuillbayTemplate::ResourceNames {

using Names = List<std::string>;

Names Filled(Names names); // without those that are empty
void Add(Names& names, const Names& more); // only the filled ones
void AddNew(Names& names, const Names& more); // those that are not there yet, either
Names In(const std::string& joined); // by "|"
Names SoundsOf(const Shared<TemplateResourcesData>& figure); // in all its animations; none without a figure

}
